using VL2.Database;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>
/// The building becomes another: the next level, another kind, or a gift to an ally, who then owns it. The units it costs are
/// gone at once.
/// </summary>
public sealed class BuildingUpgrade(PointInfo point) : PointInfo.Module(point)
{
    public event Action<Player, PointInfo>? onUpgradingBegin;
    public event Action<PointInfo, float>? onUpgradingProgress;
    public event Action<Player, PointInfo>? onUpgradingEnd;

    /// <summary>Begins to turn the building into another, if that is allowed and can be paid for.</summary>
    /// <param name="newOwner">Who will own it: an ally gets the building as a gift.</param>
    /// <param name="useRPC">Sends the order to every client, as all have to who don't act within a tick.</param>
    public bool UpgradeTo(BuildingInfo? toInfo, Player newOwner, bool useRPC = false)
    {
        if (toInfo == null) return false;
        var isGift = newOwner != point.owner;
        // joined caves have one owner
        if (isGift && (newOwner.values.dead || point.cave != null || !newOwner.customRules.buildings.CanConvert(point, toInfo.parameters!.type)))
            return false;
        var cost = isGift ? toInfo.GetBuildingGiftCost(point) : toInfo.GetBuildingCost(point);
        if (!point.upgradeRules.CanUpgradeTo(toInfo, newOwner, cost)) return false;
        var time = point.upgradeRules.GetUpgradeTime(toInfo);
        if (useRPC) point.Upgrade(toInfo, newOwner, time, cost);
        else StartUpgrade(toInfo, newOwner, time, cost);
        return true;
    }

    /// <summary>Begins to build the next level without taking anybody for it, if that is allowed.</summary>
    internal bool UpgradeFree()
    {
        if (!point.upgradeRules.CanUpgradeToNextLevelFree()) return false;
        var next = point.owner.buildings.GetBuildingInfo(point.type, point.level + 1)!;
        StartUpgrade(next, point.owner, point.upgradeRules.GetUpgradeTime(next), cost: 0);
        return true;
    }

    /// <summary>Begins to turn the building into any level of another kind, if that kind is allowed and can be paid for.</summary>
    internal bool Convert(PointInfo.Type type, int level, bool isFree = false)
    {
        var buildings = point.owner.buildings;
        if (buildings.GetBuildingInfo(type, 1) is not { } lowest || buildings.GetBuildingInfo(type, level) is not { } building) return false;
        var cost = isFree ? 0 : building.GetBuildingCost(point);
        if (!point.upgradeRules.CanUpgradeTo(lowest, point.owner, cost)) return false;
        StartUpgrade(building, point.owner, point.upgradeRules.GetUpgradeTime(building), cost);
        return true;
    }

    /// <summary>Makes the building some levels higher or lower at once. Builders who are at work here give up.</summary>
    internal void ChangeLevel(int change)
    {
        var building = point.owner.buildings.Find(point.type, point.level + change);
        if (building == point.baseModule.values.building) return;
        StopUpgrade(true);
        Force(building, point.owner);
        if (change > 0) GiveMoraleForUpgrade(point.owner);
    }

    /// <summary>Makes another building of this one at once, whatever the rules say. Builders who are at work here go on afterwards.</summary>
    /// <param name="building">The number of the other building; 0 when there is none: then nothing happens.</param>
    internal void Force(int building, Player newOwner)
    {
        // joined caves have one owner
        if (building == 0 || (newOwner != point.owner && point.cave != null)) return;
        if (newOwner != point.owner) Give(newOwner);
        point.baseModule.SetBuildingInfo(building);
        newOwner.army.RecalculateUnitsMaxCount();
    }

    /// <summary>Ends the work. What has been paid is lost when it is interrupted.</summary>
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
        // An ally who is out of the match by now would leave the building to nobody.
        if (isGift && newOwner.values.dead)
        {
            StopUpgrade(true);
            return;
        }
        battle.view.PlaySound(newOwner.race.audioPointUpgradeEnd, newOwner);
        if (isGift) Give(newOwner);
        var newType = battle.buildings[building]!.parameters!.type;
        var oldType = point.type;
        UpgradeCounts.Add(newOwner, oldType, newType);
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

        /// <summary>How far the work has come, from 0 to 1.</summary>
        public float upgradingProgress;
        public float upgradingTime;

        /// <summary>How many units were paid for it.</summary>
        public int cost;
        public int upgradeResult;
        public int upgradeResultOwner;
    }
}

/// <summary>What players have built in a match, for quests and for the story that is told of it.</summary>
internal static class UpgradeCounts
{
    /// <param name="oldType">The kind that stood there before: the same if it is the next level.</param>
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
