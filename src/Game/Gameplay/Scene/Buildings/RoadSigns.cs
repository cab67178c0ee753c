using Stage.Scene;
using VL2.Gameplay.HUD;

namespace VL2.Gameplay.Scene;

/// <summary>
/// Marks the buildings that the players still have to capture before the battle moves on to the next screen. When it is about to move, marks the
/// players' own buildings that will also be on that screen.
/// </summary>
internal sealed class RoadSigns(GameplayComponent root) : Node
{
    private readonly RoofMark?[] marks = new RoofMark?[root.points.Count];

    protected override void Update(float elapsed)
    {
        var (scroller, players) = (root.battle.environment.scroller, root.battle.players);
        var (goals, next) = (scroller.goals, scroller.nextScreen);
        for (var i = 0; i < marks.Length; i++)
        {
            var point = root.points[i].info;
            var isOurs = players.InAllianceWithAnyLocalPlayer(point.owner, includeSpectators: false);
            var isShown = isOurs ? next is { } place && root.battle.multiscreen.IsOnScreen(point.position, place) : goals.Contains(i);
            if (isShown) marks[i] ??= root.layers.signs.Add(new RoofMark(root, root.points[i], "sign/road"));
            marks[i]?.isShown = isShown;
            marks[i]?.makesWay = root.points[i].hud.isAlarmed;
        }
    }
}
