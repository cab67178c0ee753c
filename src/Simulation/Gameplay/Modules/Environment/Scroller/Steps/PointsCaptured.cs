using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>Waits until all of these buildings belong to one side.</summary>
public sealed class PointsCaptured : MapScrollerActionBase
{
    public PlayerType owner;
    [PointIndex] public int[] pointIndices = [];

    internal override bool Advance(MapScroller scroller)
    {
        var owner = scroller.battle.FindPlayer(this.owner);
        foreach (var index in pointIndices)
            if (scroller.battle.gameplay.points[index].owner != owner) return false;
        return true;
    }
}
