using VL2.Database;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Whether the building may become another, and whether that can be paid for.</summary>
public sealed class UpgradeRules(PointInfo point) : PointInfo.Module(point)
{
    public bool CanUpgradeTo(BuildingInfo? toInfo)
        => toInfo != null && CanUpgradeTo(toInfo, point.owner, toInfo.GetBuildingCost(point));

    public bool CanUpgradeToNextLevel() => CanUpgradeTo(point.owner.buildings.GetBuildingInfo(point.type, point.level + 1));

    /// <summary>Whether the next level could be built if it cost nobody.</summary>
    public bool CanUpgradeToNextLevelFree()
        => point.owner.buildings.GetBuildingInfo(point.type, point.level + 1) is { } next && CanUpgradeTo(next, point.owner, cost: 0);

    /// <summary>
    /// Whether such a building may be built here. Some matches do without towers, forges or higher levels, and some players or buildings, too.
    /// </summary>
    public bool IsAllowed(BuildingInfo toInfo)
    {
        var (type, owner) = (toInfo.parameters!.type, point.owner);
        if (!owner.values.enableUpgrades || point.isHoldingBuilders || battle.ContainsFlag(GetForbiddingFlag(type))) return false;
        var rules = owner.customRules.buildings;
        if (type == point.type) return point.HasAllowFlag(PointInfo.AllowType.Upgrade) && rules.CanUpgrade(point);
        return owner.values.enableConversions && point.HasAllowFlag(PointInfo.AllowType.Convert) && rules.CanConvert(point, type);
    }

    /// <summary>Whether the owner may have one more of this kind. The next level of a building isn't one more.</summary>
    public bool IsWithinLimit(BuildingInfo toInfo, Player newOwner)
        => (newOwner == point.owner && toInfo.parameters!.type == point.type) || toInfo.CanBuildMaxCount(newOwner);

    internal bool CanUpgradeTo(BuildingInfo toInfo, Player newOwner, int cost)
    {
        var hero = point.owner.heroInfo;
        if (hero == null || point.upgradeData.upgrading || !IsAllowed(toInfo) || !IsWithinLimit(toInfo, newOwner)) return false;
        if (newOwner == point.owner && !point.parameters.CanUpgradeTo(toInfo.parameters!, hero)) return false;
        return cost >= 0 && point.garrison.value >= cost && GetUpgradeTime(toInfo) >= 0;
    }

    /// <summary>How many seconds the builders need.</summary>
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
