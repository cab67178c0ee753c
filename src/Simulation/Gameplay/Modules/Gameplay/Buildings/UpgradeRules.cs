using VL2.Database;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Checks whether the building can be upgraded or converted, and whether there are enough units.</summary>
public sealed class UpgradeRules(PointInfo point) : PointInfo.Module(point)
{
    public bool CanUpgradeTo(BuildingInfo? toInfo)
        => toInfo != null && CanUpgradeTo(toInfo, point.owner, toInfo.GetBuildingCost(point));

    public bool CanUpgradeToNextLevel() => CanUpgradeTo(point.owner.buildings.GetBuildingInfo(point.type, point.level + 1));

    /// <summary>Whether the next level could be built if it were free.</summary>
    public bool CanUpgradeToNextLevelFree()
        => point.owner.buildings.GetBuildingInfo(point.type, point.level + 1) is { } next && CanUpgradeTo(next, point.owner, cost: 0);

    /// <summary>
    /// Whether the building may be turned into <paramref name="toInfo"/>. Costs and limits on the number of buildings aren't checked.
    /// </summary>
    public bool IsAllowed(BuildingInfo toInfo)
    {
        var (type, owner) = (toInfo.parameters!.type, point.owner);
        if (!owner.values.enableUpgrades || point.isHoldingBuilders || battle.ContainsFlag(GetForbiddingFlag(type))) return false;
        var rules = owner.customRules.buildings;
        if (type == point.type) return point.HasAllowFlag(PointInfo.AllowType.Upgrade) && rules.CanUpgrade(point);
        return owner.values.enableConversions && point.HasAllowFlag(PointInfo.AllowType.Convert) && rules.CanConvert(point, type);
    }

    /// <summary>Whether the new owner may have another building of this type. An upgrade to the next level doesn't count as another one.</summary>
    public bool IsWithinLimit(BuildingInfo toInfo, Player newOwner)
        => (newOwner == point.owner && toInfo.parameters!.type == point.type) || toInfo.CanBuildMaxCount(newOwner);

    internal bool CanUpgradeTo(BuildingInfo toInfo, Player newOwner, int cost)
    {
        var hero = point.owner.heroInfo;
        if (hero == null || point.upgradeData.upgrading || !IsAllowed(toInfo) || !IsWithinLimit(toInfo, newOwner)) return false;
        if (newOwner == point.owner && !point.parameters.CanUpgradeTo(toInfo.parameters!, hero)) return false;
        return cost >= 0 && point.garrison.value >= cost && GetUpgradeTime(toInfo) >= 0;
    }

    /// <summary>The duration of the upgrade in seconds.</summary>
    internal float GetUpgradeTime(BuildingInfo toInfo)
        => toInfo.GetBuildingTime(point) * point.owner.buildings.GetUpgradeTimeCoefficient(point, toInfo);

    private BattleFlags GetForbiddingFlag(PointInfo.Type newType) => newType == point.type ? BattleFlags.NoUpgrade : newType switch
    {
        PointInfo.Type.House => BattleFlags.NoConvertToHouse,
        PointInfo.Type.Tower => BattleFlags.NoConvertToTower,
        PointInfo.Type.Smithy => BattleFlags.NoConvertToSmithy,
        _ => BattleFlags.None,
    };
}
