using Stage.Scene;
using VL2.Gameplay.HUD;

namespace VL2.Gameplay.Scene;

/// <summary>
/// Marks the buildings that the players still have to capture before the match moves to the next part of the map. Shortly before it moves, marks the
/// players' own buildings in that part.
/// </summary>
internal sealed class ObjectiveMarkers(GameplayComponent root) : Node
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
            var isShown = isOurs ? next is { } position && root.battle.multiscreen.IsOnScreen(point.position, position) : goals.Contains(i);
            if (isShown) marks[i] ??= root.layers.signs.Add(new RoofMark(root, root.points[i], "sign/road"));
            marks[i]?.isShown = isShown;
            marks[i]?.makesWay = root.points[i].hud.isAlarmed;
        }
    }
}
