/*
 * Carries a building's upgrade from payment to its end, with values.upgradeData as the shared
 * state. StartUpgrade takes the units and records the goal, and UpdateUpgrade adds to the progress
 * until it reaches 1. FinishUpgrade then hands over a gift, swaps the building and gives the
 * rewards. Completion and interruption both end in StopUpgrade, which does nothing unless an
 * upgrade is running.
 */
using VL2.Database;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Builders at work, from the first stroke to the last.</summary>
public sealed partial class BaseModule
{
    public event Action<Player, PointInfo>? onUpgradingBegin;
    public event Action<PointInfo, float>? onUpgradingProgress;
    public event Action<Player, PointInfo>? onUpgradingEnd;

    /// <summary>What has been paid is lost when the work is interrupted.</summary>
    public void StopUpgrade(bool interrupted)
    {
        if (!values.upgradeData.upgrading) return;
        // Cleared before anyone is notified, so a listener that calls StopUpgrade again returns at
        // the check above and the end isn't announced twice.
        values.upgradeData.upgrading = false;
        onUpgradingEnd?.Invoke(point.owner, point);
        battle.gameplay.RaisePointUpgradeEnd(point, interrupted);
        foreach (var effect in point.modificators) effect.OnUpgradeFinished(point, interrupted);
    }

    /// <summary>
    /// Checks nothing itself: UpgradeTo has already made sure that the upgrade is allowed and that
    /// the garrison covers the cost.
    /// </summary>
    private void StartUpgrade(BuildingInfo toInfo, Player newOwner, float time, int cost)
    {
        // The rules of the new owner have the last word on the result, while time and cost still
        // come from the building that was asked for.
        var result = newOwner.customRules.OnUpgrade(toInfo, point).parameters!;
        point.owner.values.hasAnyActionComplete = true;
        // The present owner pays, even for a gift, and the cost leaves both the army and this
        // garrison.
        point.owner.army.SubtractUnits(cost);
        value -= cost;
        RecalcStartAttackValue();
        values.upgradeData = new()
        {
            upgrading = true,
            upgradingTime = time,
            upgradeResult = newOwner.buildings.Find(result.type, result.level),
            upgradeResultOwner = newOwner.index,
        };
        onUpgradingBegin?.Invoke(point.owner, point);
        battle.gameplay.RaisePointUpgradeBegin(point);
        foreach (var effect in point.modificators)
        {
            effect.OnUpgradeStarted(point);
            if (values.type != result.type) effect.OnConvertStarted(point, result.type);
        }
        battle.view.PlaySound(newOwner.race.audioPointUpgradeBegin, newOwner);
        battle.gameplay.RaisePointConvertBegin(point, values.type, result.type);
        // Without a building time the work ends within this call, but only after all the begin
        // notifications have gone out.
        if (time <= 0) UpdateUpgrade(0);
    }

    private void UpdateUpgrade(float deltaTime)
    {
        ref var upgrade = ref values.upgradeData;
        if (!upgrade.upgrading) return;
        // With a time of 10 and a tick of 0.5, each call adds 0.05. A time of 0 counts as done,
        // since 0 / 0 would give NaN, which never passes the check for 1.
        upgrade.upgradingProgress = upgrade.upgradingTime <= 0 ? 1 : deltaTime / upgrade.upgradingTime + upgrade.upgradingProgress;
        onUpgradingProgress?.Invoke(point, upgrade.upgradingProgress);
        if (upgrade.upgradingProgress >= 1) FinishUpgrade(upgrade.upgradeResult, battle.players.GetByIndex(upgrade.upgradeResultOwner)!);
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
        // Must come before SetBuildingInfo, because CountUpgrade compares the new type with the
        // old one in values.type.
        CountUpgrade(newOwner, newType);
        SetBuildingInfo(building);
        battle.gameplay.RaisePointConvertEnd(point, newType);
        newOwner.army.RecalculateUnitsMaxCount();
        GiveMoraleForUpgrade(newOwner);
        StopUpgrade(false);
    }

    private void Give(Player newOwner)
    {
        var oldOwner = point.owner;
        point.SetOwner(newOwner);
        // The building hasn't been swapped yet, so this is the old one, which the giver loses.
        oldOwner.smithies.OnPointDeactivated(point.buildingInfo);
        battle.gameplay.RaisePointCaught(oldOwner, point);
    }

    private void GiveMoraleForUpgrade(Player owner)
    {
        var points = point.parameters.moraleUpgradePoints;
        // Only morale is scaled by the passive skill: 10 points with a factor of 1.5 give 15
        // morale points but 10 battle points.
        owner.morale.AddMoralePoints(points * owner.values.passiveSkills.moraleUpgrade, point, true);
        owner.morale.AddBattlePoints(points);
    }

    private void CountUpgrade(Player owner, PointInfo.Type newType)
    {
        var isConversion = newType != values.type;
        owner.stats.Add(isConversion ? PlayerStatistic.Key.PointsConverted : PlayerStatistic.Key.PointsUpgraded, 1);
        // Combinations without a key of their own, such as a higher level of a smithy, add only to
        // the general count above.
        var ofType = (isConversion, newType) switch
        {
            (false, PointInfo.Type.House) => PlayerStatistic.Key.PointsUpgradedHouse,
            (false, PointInfo.Type.Tower) => PlayerStatistic.Key.PointsUpgradedTower,
            (true, PointInfo.Type.House) => PlayerStatistic.Key.PointsConvertedToHouse,
            (true, PointInfo.Type.Tower) => PlayerStatistic.Key.PointsConvertedToTower,
            (true, PointInfo.Type.Smithy) => PlayerStatistic.Key.PointsConvertedToSmithy,
            (true, PointInfo.Type.Special1) => PlayerStatistic.Key.PointsConvertedToSpecial1,
            _ => PlayerStatistic.Key.None,
        };
        if (ofType != PlayerStatistic.Key.None) owner.stats.Add(ofType, 1);
    }
}
