using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

// How many units are in the player's buildings, and how fast new ones come.

/// <summary>Buildings produce units faster or slower, depending on how many units are inside.</summary>
public sealed class Production : CustomRule
{
    /// <summary>Whether the range is given in shares of the building's capacity, from 0 to 1.</summary>
    public bool asPercent;

    /// <summary>The rule applies with more units than the first number, and at most as many as the second.</summary>
    public Vector2 range;
    public float factor = 1;

    /// <summary>The level of the buildings to which the rule applies; 0 for all.</summary>
    public int level;

    public override float GetProductionFactor(float value, PointInfo point)
        => (level < 1 || point.level == level) && GarrisonRange.Contains(range, point, asPercent) ? value * factor : value;
}

/// <summary>Buildings produce units faster for each building of the player that can still be upgraded.</summary>
public sealed class ProductionIncreaseByBuilding : CustomRule
{
    /// <summary>The kinds of buildings that are counted.</summary>
    public PointInfo.Type villageType = PointInfo.Type.All;

    /// <summary>The maximum number of buildings that are counted; 0 for all of them.</summary>
    public int villageLimit;

    /// <summary>The share of the usual speed that each counted building adds.</summary>
    public float factor = 1;

    public override float GetProductionFactor(float value, PointInfo point) => value + factor * Count(point) * value;

    private int Count(PointInfo maker)
    {
        var count = 0;
        foreach (var point in maker.battle.gameplay.points)
        {
            if (villageLimit > 0 && count == villageLimit) break;
            if (point.owner == maker.owner && (villageType & point.type) != 0 && point.upgradeRules.CanUpgradeToNextLevelFree()) count++;
        }
        return count;
    }
}

/// <summary>Limits how many units fit into some buildings. Units that arrive beyond that are lost.</summary>
public sealed class PointLimit : CustomRule
{
    public PointInfo.Type types;
    public int unitsLimit;

    public override int CanIncreaseUnits(int maxValue, PointInfo point) => (types & point.type) != 0 ? unitsLimit : maxValue;

    public override float AddUnits(float value, PointInfo point)
        => (types & point.type) != 0 ? float.Min(value, unitsLimit - point.garrison.value) : value;
}

/// <summary>Adds units to the player's buildings at the start of the match.</summary>
public sealed class HouseUnitsAddOnStart : CustomRule
{
    /// <summary>Whether the number below is a factor, instead of the number of added units.</summary>
    public bool asPercent;
    public float addUnitsOnStart;

    public override void OnBattleStart(Player player)
    {
        foreach (var point in Garrison.DistinctGarrisons(player.battle.gameplay.points))
            if (point.owner == player) point.garrison.Add(asPercent ? point.garrison.value * (addUnitsOnStart - 1) : addUnitsOnStart);
    }
}

/// <summary>Adds units to each building that the player captures.</summary>
public sealed class PlayerOnCatchAddUnits : CustomRule
{
    public int addUnitsAmount;

    public override void OnCatch(Player newOwner, PointInfo point) => point.garrison.Add(addUnitsAmount);
}

/// <summary>Checks how many units are in a building, for rules that depend on that.</summary>
internal static class GarrisonRange
{
    /// <param name="range">There have to be more units than the first number, and at most as many as the second.</param>
    /// <param name="asShare">Whether both numbers are shares of the building's capacity.</param>
    public static bool Contains(Vector2 range, PointInfo point, bool asShare)
    {
        var count = asShare ? point.garrison.value / point.garrison.maxValue : point.garrison.value;
        return count > range.x && count <= range.y;
    }
}
