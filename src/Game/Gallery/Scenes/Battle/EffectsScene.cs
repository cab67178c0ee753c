using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Matches;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Effects that need special conditions, such as flying souls and the shots of armed units.</summary>
internal sealed class EffectsScene(GameplayComponent gameplay) : Node
{
    private const float Pause = 0.4f;

    private float timer;

    [GalleryScene("battle/effects")]
    public static Node Open(Pictures pictures)
    {
        MatchScenes.Open(pictures, MapScenes.Find("two-fords"));
        return new EffectsScene(((GameplayScreen)WindowSystem.Current!).gameplay);
    }

    protected override void Update(float elapsed)
    {
        var battle = gameplay.battle;
        timer -= elapsed;
        if (timer > 0 || battle.status != VL2.Gameplay.Battle.Status.Started) return;
        timer = Pause;
        battle.units.souls.SpawnSoul(battle.players.players[0], new Vector2(-560, -100), battle.gameplay.points[5]);
        battle.units.souls.SpawnSoul(battle.players.players[1], new Vector2(-60, -200), battle.gameplay.points[5]);
        foreach (var effect in Enum.GetValues<DeathCause>())
            battle.GetModule<DeathsModule>()!.RegisterSpaceAreaSoul(
                new(150 + 70 * (int)effect, 290), battle.players.players[(int)effect % 2], Vector2.zero, effect);
        battle.GetModule<VisualBulletsModule>()!.Add(new(420, 120), new(620, 60));
        foreach (var group in battle.units.groups)
            foreach (var unit in group.units) unit.values.health = 0.5f;
    }
}
