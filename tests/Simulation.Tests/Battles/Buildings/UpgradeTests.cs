/*
 * Checks the rules for upgrading, converting and giving away buildings: price, duration,
 * permission and limits. Load supplies the first player and a house with 20 units, and the tests
 * start construction through upgrade.UpgradeTo or through the commands Upgrade and
 * UpgradeBuildings. The price is taken at the start, while type, level and owner change only when
 * construction ends. That happens on the 31st tick, so runs of 30 and 31 ticks fall on either side
 * of it.
 */
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.PlayerStatistic;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Battles;

/// <summary>In these matches an upgrade costs 5 units per level and takes a second.</summary>
public class UpgradeTests
{
    [Theory]
    [InlineData(PointType.House, 2, 10, Key.PointsUpgradedHouse)]
    [InlineData(PointType.Smithy, 1, 5, Key.PointsConvertedToSmithy)]
    public void UpgradeIsPaidAtOnceAndFinishedLater(PointType type, int level, int cost, Key counted)
    {
        var (owner, point) = Load();
        Assert.True(point.upgrade.UpgradeTo(owner.buildings.GetBuildingInfo(type, level), owner));
        Assert.Equal(20 - cost, point.garrison.value);
        // The player's army count must fall together with the garrison, not at the next tick.
        Assert.Equal(20 - cost, owner.values.army.currentUnitsCount);
        point.battle.Run(30);
        Assert.Equal((PointType.House, 1), (point.type, point.level));
        point.battle.Run(1);
        Assert.Equal((type, level), (point.type, point.level));
        Assert.Equal(1, owner.stats.Get(counted));
    }

    [Fact]
    public void ForbiddenOrUnaffordableUpgradeIsNotStarted()
    {
        var (owner, point) = Load();
        var (house, tower) = (owner.buildings.GetBuildingInfo(PointType.House, 2), owner.buildings.GetBuildingInfo(PointType.Tower, 1));
        Assert.True(point.upgradeRules.CanUpgradeToNextLevel());
        // Levels cannot be skipped: a house of level 1 may become level 2 but not 3.
        Assert.False(point.upgradeRules.CanUpgradeTo(owner.buildings.GetBuildingInfo(PointType.House, 3)));
        point.battle.values.flags = BattleFlags.NoUpgrade;
        Assert.Equal((false, true), (point.upgradeRules.CanUpgradeTo(house), point.upgradeRules.CanUpgradeTo(tower)));
        // The assignment replaces the earlier flag, so the house is allowed again while the tower
        // no longer is.
        point.battle.values.flags = BattleFlags.NoConvertToTower;
        Assert.Equal((true, false), (point.upgradeRules.CanUpgradeTo(house), point.upgradeRules.CanUpgradeTo(tower)));
        // Level 2 costs 10, so 9.9 is refused and exactly 10 is accepted. The repeated call fails,
        // as construction is under way and the garrison is spent.
        point.garrison.value = 9.9f;
        Assert.False(point.upgrade.UpgradeTo(house, owner));
        point.garrison.value = 10;
        Assert.True(point.upgrade.UpgradeTo(house, owner));
        Assert.False(point.upgrade.UpgradeTo(house, owner));
    }

    [Fact]
    public void PriceAndDurationInUpgradeCommandAreIgnored()
    {
        var (owner, point) = Load();
        point.Upgrade(owner.buildings.GetBuildingInfo(PointType.House, 2)!, owner, 0, 0);
        // The command passes zeros, yet the usual 10 units are paid and the level does not change
        // at once.
        Assert.Equal((10, 1), (point.garrison.value, point.level));
    }

    /// <summary>There are two commands for construction, and both have the same checks.</summary>
    [Theory]
    [InlineData("player")]
    [InlineData("building")]
    public void ForbiddenConstructionIsRefusedForEachCommand(string forbidden)
    {
        var (owner, point) = Load();
        // Only one of the two permissions is withdrawn in each case, so either alone must be
        // enough to refuse both commands.
        if (forbidden == "player") owner.values.enableUpgrades = false;
        else point.DisableAllowFlags(PointInfo.AllowType.Upgrade);
        point.Upgrade(owner.buildings.GetBuildingInfo(PointType.House, 2)!, owner, 0, 0);
        Assert.False(owner.UpgradeBuildings([point], InputAction.UpgradeToNextLevel));
        Assert.False(point.upgradeData.upgrading);
    }

    [Fact]
    public void ConversionRespectsBuildingLimitOfType()
    {
        var match = new TestMatch().Add(0, 0, 1, 20).Add(0, 300, 1, 20).Add(0, 600, 1, 20).Add(600, 0, 2, 5);
        // Two smithies are allowed, and -1 leaves the other types without a limit.
        match.ChangeBuildings(building => building.maxCount = building.type == PointType.Smithy ? 2 : -1);
        var battle = match.Load();
        // One command asks for three conversions before any tick passes, so those already started
        // have to count towards the limit of 2.
        battle.players.players[0].UpgradeBuildings(battle.gameplay.points, InputAction.ConvertToSmithy);
        battle.Run(40);
        Assert.Equal([PointType.Smithy, PointType.Smithy, PointType.House], battle.gameplay.points.Take(3).Select(point => point.type));
    }

    [Fact]
    public void GiftedBuildingChangesOwnerWhenUpgradeEnds()
    {
        var (owner, point) = Load(Mode.COOP);
        var (enemy, ally) = (point.battle.players.players[1], point.battle.players.players[2]);
        // Neither an enemy nor a level above the current one is accepted for a gift.
        point.Upgrade(enemy.buildings.GetBuildingInfo(PointType.House, 1)!, enemy, 1, 7);
        point.Upgrade(ally.buildings.GetBuildingInfo(PointType.House, 4)!, ally, 1, 7);
        Assert.False(point.upgradeData.upgrading);
        point.Upgrade(ally.buildings.GetBuildingInfo(PointType.House, 1)!, ally, 1, 7);
        // The gift costs costGift, 20 - 7 = 13, which also shows that the two refused commands
        // took nothing. The old owner keeps the building until construction ends.
        Assert.Equal((owner, 13), (point.owner, point.garrison.value));
        point.battle.Run(31);
        Assert.Equal(ally, point.owner);
    }

    [Fact]
    public void DefeatedAllyReceivesNoGiftedBuilding()
    {
        var (owner, point) = Load(Mode.COOP);
        var ally = point.battle.players.players[2];
        Assert.True(point.upgrade.UpgradeTo(ally.buildings.GetBuildingInfo(PointType.House, 1), ally));
        // The ally is defeated after the gift has begun, so the check has to be made when
        // construction ends. It closes then, without a change of owner.
        ally.values.dead = true;
        point.battle.Run(31);
        Assert.Equal((owner, false), (point.owner, point.upgradeData.upgrading));
    }

    [Fact]
    public void JoinedCavesAreNotGivenAwayOneByOne()
    {
        var match = new TestMatch { mode = Mode.COOP, playersCount = 4 }.Add(0, 0, 1, 20, PointType.Cave).Add(300, 0, 1, 20, PointType.Cave);
        // The group is set before the enemy's house is added, so only the two caves are joined.
        foreach (var record in match.map.points.list) record.caveGroup = 1;
        var battle = match.Add(0, 300, 2, 5).Load();
        var ally = battle.players.players[2];
        Assert.False(battle.gameplay.points[0].upgrade.UpgradeTo(ally.buildings.GetBuildingInfo(PointType.House, 1), ally));
    }

    private static (Player, PointInfo) Load(Mode mode = Mode.FFA)
    {
        // COOP needs four players here, because the ally is players[2].
        var match = new TestMatch { mode = mode, playersCount = mode == Mode.COOP ? 4 : 2 };
        // costGift is set to 7 so that it differs from the normal price of 5, and a test can tell
        // which one was charged.
        match.ChangeBuildings(building => (building.increaseTime, building.costGift) = (0, 7));
        var point = match.Add(0, 0, 1, 20).Add(300, 0, 2, 5).Load().gameplay.points[0];
        return (point.owner, point);
    }
}
