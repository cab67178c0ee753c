using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>Sends units of whoever owns a building to another one, as if they had given the order.</summary>
public sealed class MoveUnitsToPoint : MapScrollerActionBase
{
    [PointIndex] public int pointFrom = -1, pointTo = -1;
    public int count = 10;

    internal override bool Advance(MapScroller scroller)
    {
        var battle = scroller.battle;
        if (battle.gameplay.GetPointInfo(pointFrom) is { } from && battle.gameplay.GetPointInfo(pointTo) is { } to) battle.units.Go(from, to, count);
        return true;
    }
}
