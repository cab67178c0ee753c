using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>A match in which everybody attacks all the time, so that all effects of fights are to be seen.</summary>
internal sealed class EffectsScene(GameplayScreen screen) : Node
{
    private const float Pause = 2.5f;

    private float timer;
    private int turn;

    [GalleryScene("battle/effects")]
    public static Node Open(Pictures pictures)
    {
        var map = MapScenes.Find("two-fords");
        var parameters = new Matching.Parameters { emulator = true, mapId = map.mapId };
        var setup = MatchMaker.Create(map, MatchMaker.Seat(map, 1, parameters), parameters);
        foreach (var point in setup.map.points.list)
            (point.startOwner, point.values) = (map.players![point.position.x < 0 ? 0 : 1].player, [new() { startValue = 90 }]);
        var screen = WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(pictures, setup))!;
        return new EffectsScene(screen);
    }

    protected override void Update(float elapsed)
    {
        timer -= elapsed;
        if (timer > 0) return;
        timer = Pause;
        turn++;
        var points = screen.gameplay.battle.gameplay.points;
        foreach (var player in screen.gameplay.battle.players.players)
        {
            var own = points.FindAll(point => point.owner == player && point.GetValue() > 8);
            if (own.Count == 0) continue;
            var others = points.FindAll(point => point.owner != player).OrderBy(point => Vector2.Distance(point.position, own[0].position)).ToList();
            if (others.Count > 0) player.MoveUnits(own, others[turn * 3 % others.Count], 0.25f);
        }
    }
}
