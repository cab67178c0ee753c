/*
 * Opens a match on one map and plays a short script on it, timed by a clock of its own. Open shows
 * the match first, because it then takes the gameplay from the current window. Update leaves the
 * clock at 0 until the battle has started, then sends both armies and later lights the fires.
 */
using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Matches;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Armies in tall grass that burns at two ends.</summary>
internal sealed class GrassScene(GameplayComponent gameplay) : Node
{
    private const float FireTime = 14;

    private static readonly Vector2[] fires = [new(-300, -460), new(300, 460)];

    /// <summary>For each army, the indices of the building that it leaves and of its destination.</summary>
    private static readonly (int from, int to)[] ways = [(0, 13), (7, 6)];

    private float time;

    [GalleryScene("battle/burning-grass")]
    public static Node Open(Pictures pictures)
    {
        MatchScenes.Open(pictures, MapScenes.Find("blossom-pass"));
        return new GrassScene(((GameplayScreen)WindowSystem.Current!).gameplay);
    }

    protected override void Update(float elapsed)
    {
        var battle = gameplay.battle;
        if (battle.status != VL2.Gameplay.Battle.Status.Started) return;
        var before = time;
        time += elapsed;
        if (before == 0) foreach (var (from, to) in ways) battle.units.Go(battle.gameplay.points[from], battle.gameplay.points[to], 60);
        // Only the frame in which the clock crosses FireTime passes both tests: a step from 13.99
        // to 14.01 does, the next one doesn't.
        if (before < FireTime && time >= FireTime) foreach (var position in fires) battle.grassModule.fire.Burn(position, 60);
    }
}
