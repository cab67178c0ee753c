/*
 * Checks how garrisons grow over time, and what limits or stops that growth. Each test sets up a
 * small match, runs a number of ticks and compares the units inside. About 30 ticks make a second,
 * so 100 ticks add a little over 3 units to a house.
 */
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Battles;

/// <summary>In these matches a house produces one unit per second until it contains 50.</summary>
public class ProductionTests
{
    /// <summary>
    /// Ten units become 13.3, cut to 13 by the cast below. A house that already holds 70 neither
    /// grows nor shrinks.
    /// </summary>
    [Theory]
    [InlineData(1, PointType.House, 10, 13)]
    [InlineData(1, PointType.House, 49, 50)]
    [InlineData(1, PointType.House, 70, 70)]
    [InlineData(1, PointType.Tower, 10, 10)]
    public void HousesMakeUnitsUpToTheirLimit(int owner, PointType type, int units, int later)
    {
        // The towers keep the army far below its own limit, which would slow down production.
        var match = new TestMatch().Add(0, 0, owner, units, type).Add(300, 0, 2, 5);
        for (var i = 0; i < 4; i++) match.Add(i * 100, 300, 1, 0, PointType.Tower);
        var point = match.Load().gameplay.points[0];
        point.battle.Run(100);
        Assert.Equal(later, (int)point.garrison.value);
    }

    [Fact]
    public void NeutralBuildingGrowsExactlyToItsLimit()
    {
        var point = new TestMatch().Add(0, 0, 0, 5).Add(300, 0, 1, 5).Add(300, 0, 2, 5).Load().gameplay.points[0];
        // Starting from a fraction shows that the last step is cut to end at 5 exactly.
        point.garrison.value = 4.01f;
        point.battle.Run(60);
        Assert.Equal(5, point.garrison.value);
    }

    [Fact]
    public void ProductionStopsAtArmyLimit()
    {
        // The army begins with 99 units and may grow to 100, so only one more is produced although
        // the house itself has plenty of room.
        var battle = new TestMatch().Add(0, 0, 1, 10).Add(0, 300, 1, 89, PointType.Tower).Add(300, 0, 2, 5).Load();
        battle.Run(200);
        Assert.Equal(100, battle.gameplay.points[0].garrison.value + battle.gameplay.points[1].garrison.value, 0.05f);
        Assert.Equal(1, battle.players.players[0].stats.Get(VL2.Gameplay.PlayerStatistic.Key.UnitsProduceCount));
    }

    [Fact]
    public void DisabledOrConvertingBuildingProducesNothing()
    {
        var point = new TestMatch().Add(0, 0, 1, 10).Add(300, 0, 2, 5).Load().gameplay.points[0];
        point.shutdown.DisableByModificator();
        point.battle.Run(20);
        Assert.Equal(10, point.garrison.value);
        point.shutdown.EnableByModificator();
        // The conversion costs 5 units, and 20 ticks are too few to finish it.
        point.upgrade.UpgradeTo(point.owner.buildings.GetBuildingInfo(PointType.Smithy, 1), point.owner);
        point.battle.Run(20);
        Assert.Equal(5, point.garrison.value);
        point.upgrade.StopUpgrade(true);
        point.battle.Run(1);
        Assert.True(point.garrison.value > 5);
        // A negative coefficient gives a rate of 0, so a house never loses units this way.
        point.houseModule.values.productionSpeedCoefficient = -50;
        Assert.Equal(0, point.houseModule.GetIncreaseRate());
    }
}
