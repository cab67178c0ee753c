using Stage.Scene;
using VL2.Gameplay.HUD;

namespace VL2.Gameplay.Scene;

/// <summary>Marks the buildings that somebody still has to take before the battle wanders on.</summary>
internal sealed class RoadSigns(GameplayComponent root) : Node
{
    private readonly RoofMark?[] marks = new RoofMark?[root.points.Count];

    protected override void Update(float elapsed)
    {
        foreach (var mark in marks) mark?.isShown = false;
        foreach (var index in root.battle.environment.scroller.goals)
            if (!root.battle.players.InAllianceWithAnyLocalPlayer(root.points[index].info.owner, includeSpectators: false))
                (marks[index] ??= root.layers.signs.Add(new RoofMark(root, root.points[index], "sign/road"))).isShown = true;
    }
}
