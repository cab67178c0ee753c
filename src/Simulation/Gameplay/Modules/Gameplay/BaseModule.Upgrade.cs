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
        if (toInfo == null || !newOwner.customRules.CanUpgrade(point)) return false;
        var isGift = newOwner != point.owner;
        // joined caves have one owner
        if (isGift && (newOwner.values.dead || point.cave != null)) return false;
        var cost = isGift ? toInfo.parameters!.costGift : toInfo.GetBuildingCost(point);
        if (!CanUpgradeTo(toInfo, cost, !isGift)) return false;
        var time = GetUpgradeTime(toInfo);
        if (useRPC) point.Upgrade(toInfo, newOwner, time, cost);
        else StartUpgrade(toInfo, newOwner, time, cost);
        return true;
    }

    public bool CanUpgradeTo(BuildingInfo? toInfo) => toInfo != null && CanUpgradeTo(toInfo, toInfo.GetBuildingCost(point), true);

    public bool CanUpgradeToNextLevel() => CanUpgradeTo(point.owner.GetBuildingInfo(values.type, point.level + 1));

    /// <summary>Some matches do without towers, forges or higher levels.</summary>
    public bool IsAllowed(BuildingInfo toInfo) => !battle.ContainsFlag(GetForbiddingFlag(toInfo.parameters!.type));

    public void SetLevel(int level) => SetBuildingInfo(point.owner.FindBuilding(values.type, level));

    private bool CanUpgradeTo(BuildingInfo toInfo, int cost, bool checkInUpgradesList)
    {
        var hero = point.owner.heroInfo;
        if (hero == null || values.upgradeData.upgrading || !IsAllowed(toInfo)) return false;
        if (checkInUpgradesList && !point.parameters.CanUpgradeTo(toInfo.parameters!, hero)) return false;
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
        => toInfo.GetBuildingTime(point.owner, point.buildingInfo) * point.owner.GetUpgradeTimeCoefficient(point, toInfo);
}
