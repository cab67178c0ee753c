using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

public sealed partial class Player
{
    /// <summary>Sends part of the units in some buildings to another one, at least one from each.</summary>
    /// <param name="part">From 0 to 1.</param>
    /// <returns>Whether an order was given: there may be nobody to send.</returns>
    public bool MoveUnits(IReadOnlyCollection<PointInfo> from, PointInfo to, float part)
    {
        if (from.Count == 0) return false;
        battle.view.PlaySound(race.audioShowArrow, this);
        battle.view.PlaySound(race.audioUnitsGo, this);
        List<int> pointIndexes = [], pointValues = [];
        foreach (var point in from)
        {
            if (point == to || point.owner != this || !point.canSend) continue;
            pointIndexes.Add(point.index);
            pointValues.Add(CountToMove(point, part));
        }
        if (pointIndexes.Count == 0) return false;
        RPC(nameof(MoveUnits_RPC), pointIndexes, pointValues, to.index);
        return true;
    }

    /// <summary>Sends so many, for those who count for themselves.</summary>
    public void SendUnits(PointInfo from, PointInfo to, int count)
        => RPC(nameof(MoveUnits_RPC), new List<int> { from.index }, new List<int> { count }, to.index);

    /// <summary>How many units leave a building when so much of its garrison is sent.</summary>
    public static int CountToMove(PointInfo from, float part) => int.Max((int)(from.GetValue() * part), from.GetValue() >= 1 ? 1 : 0);

    internal void MoveUnits_RPC(List<int> pointIndexes, List<int> pointValues, int toIndex)
    {
        if (!values.enableUnitsMoving || pointIndexes.Count != pointValues.Count) return;
        values.hasAnyActionComplete = true;
        if (battle.gameplay.GetPointInfo(toIndex) is not { } to) return;
        for (var i = 0; i < pointIndexes.Count; i++)
            if (FindOwnPoint(pointIndexes[i]) is { } from && from != to) from.baseModule.Go(to, pointValues[i]);
    }

    private PointInfo? FindOwnPoint(int pointIndex) => battle.gameplay.GetPointInfo(pointIndex) is { } point && point.owner == this ? point : null;
}
