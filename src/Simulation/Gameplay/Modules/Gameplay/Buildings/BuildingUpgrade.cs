using VL2.Database;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>
/// Upgrades the building to the next level, converts it to another type, or gives it to an ally. The units that this costs are removed at the start.
/// </summary>
public sealed class BuildingUpgrade(PointInfo point) : PointInfo.Module(point)
{
    public event Action<Player, PointInfo>? onUpgradingBegin;
    public event Action<PointInfo, float>? onUpgradingProgress;
    public event Action<Player, PointInfo>? onUpgradingEnd;

    /// <summary>Starts an upgrade or conversion, if it is allowed and there are enough units.</summary>
    /// <param name="newOwner">The future owner; an ally gets the building as a gift.</param>
    /// <param name="useRPC">Whether to send the order to all clients, which is required outside a tick.</param>
    public bool UpgradeTo(BuildingInfo? toInfo, Player newOwner, bool useRPC = false)
    {
        if (toInfo == null) return false;
        var isGift = newOwner != point.owner;
        // connected caves must have the same owner, so a single one can't be given away
        if (isGift && (newOwner.values.dead || point.cave != null || !newOwner.customRules.buildings.CanConvert(point, toInfo.parameters!.type)))
            return false;
        var cost = isGift ? toInfo.GetBuildingGiftCost(point) : toInfo.GetBuildingCost(point);
        if (!point.upgradeRules.CanUpgradeTo(toInfo, newOwner, cost)) return false;
        var time = point.upgradeRules.GetUpgradeTime(toInfo);
        if (useRPC) point.Upgrade(toInfo, newOwner, time, cost);
        else StartUpgrade(toInfo, newOwner, time, cost);
        return true;
    }

    /// <summary>Starts an upgrade to the next level without any cost, if it is allowed.</summary>
    internal bool UpgradeFree()
    {
        if (!point.upgradeRules.CanUpgradeToNextLevelFree()) return false;
        var next = point.owner.buildings.GetBuildingInfo(point.type, point.level + 1)!;
        StartUpgrade(next, point.owner, point.upgradeRules.GetUpgradeTime(next), cost: 0);
        return true;
    }

    /// <summary>Starts a conversion to any level of another type, if that type is allowed and there are enough units.</summary>
    internal bool Convert(PointInfo.Type type, int level, bool isFree = false)
    {
        var buildings = point.owner.buildings;
        if (buildings.GetBuildingInfo(type, 1) is not { } lowest || buildings.GetBuildingInfo(type, level) is not { } building) return false;
        var cost = isFree ? 0 : building.GetBuildingCost(point);
        if (!point.upgradeRules.CanUpgradeTo(lowest, point.owner, cost)) return false;
        StartUpgrade(building, point.owner, point.upgradeRules.GetUpgradeTime(building), cost);
        return true;
    }

    /// <summary>Changes the level at once. A running upgrade is cancelled.</summary>
    internal void ChangeLevel(int change)
    {
        var building = point.owner.buildings.Find(point.type, point.level + change);
        if (building == point.baseModule.values.building) return;
        StopUpgrade(true);
        Force(building, point.owner);
        if (change > 0) GiveMoraleForUpgrade(point.owner);
    }

    /// <summary>Replaces the building at once, regardless of the rules. A running upgrade continues afterwards.</summary>
    /// <param name="building">The id of the new building. With 0, nothing happens.</param>
    internal void Force(int building, Player newOwner)
    {
        // connected caves must have the same owner, so a single one can't be given away
        if (building == 0 || (newOwner != point.owner && point.cave != null)) return;
        if (newOwner != point.owner) Give(newOwner);
        point.baseModule.SetBuildingInfo(building);
        newOwner.army.RecalculateUnitsMaxCount();
    }

    /// <summary>Ends the upgrade. If it is interrupted, the units paid for it are lost.</summary>
    public void StopUpgrade(bool interrupted)
    {
        if (!point.upgradeData.upgrading) return;
        point.upgradeData.upgrading = false;
        onUpgradingEnd?.Invoke(point.owner, point);
        battle.gameplay.RaisePointUpgradeEnd(point, interrupted);
        foreach (var effect in point.modificators) effect.OnUpgradeFinished(point, interrupted);
    }

    public override void AdvanceTick(float deltaTime)
    {
        ref var upgrade = ref point.upgradeData;
        if (!upgrade.upgrading || point.isHoldingBuilders) return;
        upgrade.upgradingProgress = upgrade.upgradingTime <= 0 ? 1 : deltaTime / upgrade.upgradingTime + upgrade.upgradingProgress;
        onUpgradingProgress?.Invoke(point, upgrade.upgradingProgress);
        if (upgrade.upgradingProgress >= 1)
            FinishUpgrade(upgrade.upgradeResult, battle.players.GetByIndex(upgrade.upgradeResultOwner)!);
    }

    private void StartUpgrade(BuildingInfo toInfo, Player newOwner, float time, int cost)
    {
        var result = newOwner.customRules.buildings.OnUpgrade(toInfo, point).parameters!;
        point.owner.values.hasAnyActionComplete = true;
        point.owner.army.SubtractUnits(cost);
        point.garrison.value -= cost;
        point.fire.RecalcStartAttackValue();
        point.upgradeData = new()
        {
            upgrading = true,
            upgradingTime = time,
            cost = cost,
            upgradeResult = newOwner.buildings.Find(result.type, result.level),
            upgradeResultOwner = newOwner.index,
        };
        onUpgradingBegin?.Invoke(point.owner, point);
        battle.gameplay.RaisePointUpgradeBegin(point);
        foreach (var effect in point.modificators)
        {
            effect.OnUpgradeStarted(point);
            if (point.type != result.type) effect.OnConvertStarted(point, result.type);
        }
        battle.view.PlaySound(newOwner.race.audioPointUpgradeBegin, newOwner);
        battle.gameplay.RaisePointConvertBegin(point, point.type, result.type);
        if (time <= 0) AdvanceTick(0);
    }

    private void FinishUpgrade(int building, Player newOwner)
    {
        var isGift = newOwner != point.owner;
        // If the ally has lost the match meanwhile, the gift is cancelled.
        if (isGift && newOwner.values.dead)
        {
            StopUpgrade(true);
            return;
        }
        battle.view.PlaySound(newOwner.race.audioPointUpgradeEnd, newOwner);
        if (isGift) Give(newOwner);
        var newType = battle.buildings[building]!.parameters!.type;
        var oldType = point.type;
        UpgradeStatistics.Add(newOwner, oldType, newType);
        point.baseModule.SetBuildingInfo(building);
        battle.gameplay.RaisePointConvertEnd(point, oldType, newType);
        newOwner.army.RecalculateUnitsMaxCount();
        GiveMoraleForUpgrade(newOwner);
        StopUpgrade(false);
    }

    private void Give(Player newOwner)
    {
        var oldOwner = point.owner;
        point.SetOwner(newOwner);
        oldOwner.smithies.OnPointDeactivated(point.buildingInfo);
        battle.gameplay.RaisePointCaught(oldOwner, point);
    }

    private void GiveMoraleForUpgrade(Player owner)
    {
        var points = point.parameters.moraleUpgradePoints;
        owner.morale.AddMoralePoints(points * owner.values.passiveSkills.moraleUpgrade, point, true);
        owner.morale.AddBattlePoints(points);
    }

    public struct UpgradeData
    {
        public bool upgrading;

        /// <summary>The progress from 0 to 1.</summary>
        public float upgradingProgress;
        public float upgradingTime;

        /// <summary>The number of units paid.</summary>
        public int cost;
        public int upgradeResult;
        public int upgradeResultOwner;
    }
}

/// <summary>Statistics of upgrades and conversions, for quests and the summary of the match.</summary>
internal static class UpgradeStatistics
{
    /// <param name="oldType">The previous type. An upgrade to the next level keeps it.</param>
    public static void Add(Player owner, PointInfo.Type oldType, PointInfo.Type newType)
    {
        var isConversion = newType != oldType;
        owner.stats.Add(isConversion ? Key.PointsConverted : Key.PointsUpgraded, 1);
        var ofType = (isConversion, newType) switch
        {
            (false, PointInfo.Type.House) => Key.PointsUpgradedHouse,
            (false, PointInfo.Type.Tower) => Key.PointsUpgradedTower,
            (true, PointInfo.Type.House) => Key.PointsConvertedToHouse,
            (true, PointInfo.Type.Tower) => Key.PointsConvertedToTower,
            (true, PointInfo.Type.Smithy) => Key.PointsConvertedToSmithy,
            (true, PointInfo.Type.Special1) => Key.PointsConvertedToSpecial1,
            _ => Key.None,
        };
        if (ofType != Key.None) owner.stats.Add(ofType, 1);
    }
}
