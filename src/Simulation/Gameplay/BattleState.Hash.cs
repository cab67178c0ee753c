using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay;

/// <summary>
/// The short hash by which the clients of a match see whether they still play the same one. All must count it in the same way,
/// also those of other versions, so it stays as it is: <see cref="GetFullHash"/> sees more.
/// </summary>
public sealed partial class BattleState
{
    public int GetStateHash() => HashPlayers() ^ (CountAimedBullets() & 255) << 8 ^ CountLeavingUnits() << 16 ^ SumPoints() << 24;

    private int HashPlayers()
    {
        var hash = 0;
        for (var i = 0; i < players.count; i++) hash = hash * 31 + players[i].army.currentUnitsCount ^ players[i].army.currentUnitsMaxCount;
        return hash;
    }

    private int CountAimedBullets()
    {
        var count = 0;
        foreach (var bullet in bullets.In(lists.value.bullets))
            if (bullets[bullet].unitId != UnitId.Invalid) count++;
        return count;
    }

    /// <summary>The units of groups that may still grow.</summary>
    private int CountLeavingUnits()
    {
        var count = 0;
        foreach (var group in groups.In(lists.value.groups))
            if ((groups[group].groupFlags & UnitGroup.GroupFlags.Closed) == 0) count += groups[group].count;
        return count;
    }

    /// <summary>The units and effects of all buildings.</summary>
    private int SumPoints()
    {
        var sum = 0;
        for (var i = 0; i < points.count; i++) sum += ToWhole(points[i].garrisonValues.value);
        foreach (var link in effectLinks.In(lists.value.effectLinks))
            if (!effectLinks[link].isPlayer) sum++;
        return sum;
    }

    private static int ToWhole(float value) => float.IsPositiveInfinity(value) ? int.MinValue : (int)MathF.Floor(value);
}
