using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

// What buildings can become, and what that costs.

/// <summary>Changes what upgrades and conversions cost, in units and in time.</summary>
public sealed class Upgrade : CustomRule
{
    public float costConvertFactor = 1;
    public float costUpgradeFactor = 1;
    public float timeCovertFactor = 1;
    public float timeUpgradeFactor = 1;

    public override float GetUpgradeTimeCoefficient(float result, BuildingInfo from, BuildingInfo to)
        => result * (IsConversion(from, to) ? timeCovertFactor : timeUpgradeFactor);

    public override int GetBuildingCost(int cost, Player owner, BuildingInfo from, BuildingInfo to)
        => (int)MathF.Round(cost * (IsConversion(from, to) ? costConvertFactor : costUpgradeFactor));

    private static bool IsConversion(BuildingInfo from, BuildingInfo to) => from.parameters!.type != to.parameters!.type;
}

/// <summary>The player can convert buildings only to certain types.</summary>
public sealed class AllowedTypes : CustomRule
{
    public PointInfo.Type allowedTypes;

    /// <summary>Whether buildings of other types that the player captures are converted to <see cref="convertToType"/>, free of charge.</summary>
    public bool autoConvertOnCatch;
    public PointInfo.Type convertToType;
    public int convertToLevel = 1;

    public override bool CanConvert(PointInfo point, PointInfo.Type toType) => (allowedTypes & toType) != 0;

    public override void OnCatch(Player newOwner, PointInfo point)
    {
        if (autoConvertOnCatch && (allowedTypes & point.type) == 0) point.upgrade.Convert(convertToType, convertToLevel, isFree: true);
    }
}

/// <summary>Limits the level to which buildings of some types can be upgraded.</summary>
public sealed class MaxUpgrade : CustomRule
{
    public PointInfo.Type types;
    public int maxLevel;

    public override bool CanUpgrade(PointInfo point) => (types & point.type) == 0 || point.level < maxLevel;
}

/// <summary>Lowers each building that the player captures to a certain level, if it was higher.</summary>
public sealed class CatchLevelDecreaseTo : CustomRule
{
    public int level = 1;

    public override void OnCatch(Player newOwner, PointInfo point)
    {
        if (point.level > level) point.baseModule.SetLevel(level);
    }

    public override int GetLevelAfterCapture(int level) => int.Min(level, this.level);
}

/// <summary>The player's first conversion of a building of a certain type is free, and the new building has a high level at once.</summary>
public sealed class BuildingFirstUpgradeFreeAndMax : CustomRule
{
    public PointInfo.Type buildingType;

    /// <summary>The level of the new building; 0 for the highest.</summary>
    public int maxValue;

    public override int GetBuildingCost(int cost, Player owner, BuildingInfo from, BuildingInfo to)
        => IsFirst(owner, from.parameters!.type, to) ? 0 : cost;

    public override BuildingInfo OnUpgrade(BuildingInfo building, Player newOwner, PointInfo point)
    {
        if (!IsFirst(newOwner, point.type, building)) return building;
        newOwner.values.convertedTypes |= point.type;
        var type = building.parameters!.type;
        return newOwner.buildings.GetBuildingInfo(type, maxValue < 1 ? newOwner.buildings.GetMaxBuildingLevel(type) : maxValue)!;
    }

    private bool IsFirst(Player owner, PointInfo.Type from, BuildingInfo to)
        => from == buildingType && to.parameters!.type != from && (owner.values.convertedTypes & from) == 0;
}

/// <summary>
/// Upgrades turn a house, a tower or a forge into one of the other two, chosen at random. The new building is one level higher than the upgrade would
/// normally make it, if such a level exists.
/// </summary>
public sealed class RandomUpgrade : CustomRule
{
    public override BuildingInfo OnUpgrade(BuildingInfo building, Player newOwner, PointInfo point)
        => building.parameters!.type != point.type ? building
            : newOwner.buildings.GetBuildingInfo(Draw(point), building.parameters.level + 1)!;

    private static PointInfo.Type Draw(PointInfo point) => point.type switch
    {
        PointInfo.Type.House => point.battle.random.GetBool() ? PointInfo.Type.Smithy : PointInfo.Type.Tower,
        PointInfo.Type.Tower => point.battle.random.GetBool() ? PointInfo.Type.Smithy : PointInfo.Type.House,
        PointInfo.Type.Smithy => point.battle.random.GetBool() ? PointInfo.Type.House : PointInfo.Type.Tower,
        _ => point.type,
    };
}

/// <summary>
/// Starts a free upgrade of one of the player's buildings, chosen at random. It does so in every tick, so the rule needs time slots.
/// </summary>
public sealed class UpgradeRandomPointFree : CustomRule
{
    public override void AdvanceTick(Player player, float deltaTime)
    {
        var count = 0;
        foreach (var point in player.battle.gameplay.points)
            if (point.owner == player && point.upgradeRules.CanUpgradeToNextLevelFree()) count++;
        if (count == 0) return;
        var chosen = player.battle.random.GetInt(0, count);
        foreach (var point in player.battle.gameplay.points)
            if (point.owner == player && point.upgradeRules.CanUpgradeToNextLevelFree() && chosen-- == 0)
            {
                point.upgrade.UpgradeFree();
                return;
            }
    }
}
