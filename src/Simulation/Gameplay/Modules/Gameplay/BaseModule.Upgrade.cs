using VL2.Database;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>
/// The building becomes another: the next level, another kind, or a gift to an ally, who then owns it. The units it costs are
/// gone at once.
/// </summary>
public sealed partial class BaseModule
{
    /// <summary>Begins to turn the building into another, if that is allowed and can be paid for.</summary>
    /// <param name="newOwner">An ally gets the building as a gift.</param>
    /// <param name="useRPC">For all who don't act within a tick: the order goes to every client.</param>
    public bool UpgradeTo(BuildingInfo? toInfo, Player newOwner, bool useRPC = false)
    {
        if (toInfo == null) return false;
        var isGift = newOwner != point.owner;
        // joined caves have one owner
        if (isGift && (newOwner.values.dead || point.cave != null || !newOwner.customRules.CanUpgrade(point))) return false;
        var cost = isGift ? toInfo.parameters!.costGift : toInfo.GetBuildingCost(point);
        if (!CanUpgradeTo(toInfo, newOwner, cost)) return false;
        var time = GetUpgradeTime(toInfo);
        if (useRPC) point.Upgrade(toInfo, newOwner, time, cost);
        else StartUpgrade(toInfo, newOwner, time, cost);
        return true;
    }

    public bool CanUpgradeTo(BuildingInfo? toInfo) => toInfo != null && CanUpgradeTo(toInfo, point.owner, toInfo.GetBuildingCost(point));

    public bool CanUpgradeToNextLevel() => CanUpgradeTo(point.owner.buildings.GetBuildingInfo(values.type, point.level + 1));

    /// <summary>Some matches do without towers, forges or higher levels, and some players or buildings, too.</summary>
    public bool IsAllowed(BuildingInfo toInfo)
    {
        var (type, owner) = (toInfo.parameters!.type, point.owner);
        if (!owner.values.enableUpgrades || !owner.customRules.CanUpgrade(point) || battle.ContainsFlag(GetForbiddingFlag(type))) return false;
        return type == values.type
            ? point.HasAllowFlag(PointInfo.AllowType.Upgrade)
            : point.HasAllowFlag(PointInfo.AllowType.Convert) && owner.customRules.CanConvert(point, type);
    }

    /// <summary>Nobody may have more of a kind than its limit. The next level of a building isn't one more.</summary>
    public bool IsWithinLimit(BuildingInfo toInfo, Player newOwner)
        => (newOwner == point.owner && toInfo.parameters!.type == values.type) || toInfo.CanBuildMaxCount(newOwner);

    public void SetLevel(int level) => SetBuildingInfo(point.owner.buildings.Find(values.type, level));

    private bool CanUpgradeTo(BuildingInfo toInfo, Player newOwner, int cost)
    {
        var hero = point.owner.heroInfo;
        if (hero == null || values.upgradeData.upgrading || !IsAllowed(toInfo) || !IsWithinLimit(toInfo, newOwner)) return false;
        if (newOwner == point.owner && !point.parameters.CanUpgradeTo(toInfo.parameters!, hero)) return false;
        return cost >= 0 && value >= cost && GetUpgradeTime(toInfo) >= 0;
    }

    private BattleFlags GetForbiddingFlag(PointInfo.Type newType) => newType == values.type ? BattleFlags.NoUpgrade : newType switch
    {
        PointInfo.Type.House => BattleFlags.NoConvertToHouse,
        PointInfo.Type.Tower => BattleFlags.NoConvertToTower,
        PointInfo.Type.Smithy => BattleFlags.NoConvertToSmithy,
        _ => BattleFlags.None,
    };

    /// <summary>In seconds.</summary>
    private float GetUpgradeTime(BuildingInfo toInfo)
        => toInfo.GetBuildingTime(point.owner, point.buildingInfo) * point.owner.buildings.GetUpgradeTimeCoefficient(point, toInfo);
}
