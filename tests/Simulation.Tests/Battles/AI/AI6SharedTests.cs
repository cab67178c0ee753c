/*
 * Checks the measuring and counting helpers of AI6Shared: distances between buildings, numbers of
 * buildings by type or objective, and costs. Most tests read one small battle in which all
 * buildings stand in a row, so expected values follow from the layout. xUnit creates the class
 * anew for each test, so a test may change the battle without affecting the others.
 */
using VL2.Gameplay;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Mods;

namespace Simulation.Tests.Battles.AI;

public class AI6SharedTests
{
    /// <summary>Two buildings of each player in a row, and one that belongs to nobody.</summary>
    private readonly Battle battle = new TestMatch()
        .Add(-600, 0, 1, 20).Add(-300, 0, 1, 20, PointInfo.Type.Tower).Add(200, 0, 2, 20).Add(600, 0, 2, 20, PointInfo.Type.Smithy, 4).Add(0, 0, 0, 20)
        .Mark(domination: [0, 4], hill: 2).Load();

    private Player player => battle.players.players[0];

    private List<PointInfo> points => battle.gameplay.points;

    [Fact]
    public void DistancesAreMeasuredToOwnAndToEnemyBuildings()
    {
        var from = points[0];
        // From building 0, the enemy's buildings are 2 and 3. The neutral building 4 is closer
        // than both but must not count as an enemy, neither for the minimum nor for the average.
        var (nearest, farthest) = (AI6Shared.GetDistanceBetweenPoints(from, points[2]), AI6Shared.GetDistanceBetweenPoints(from, points[3]));
        Assert.InRange(nearest, 1, farthest - 1);
        Assert.Equal(nearest, AI6Shared.GetMinDistanceToEnemyPoints(from, player));
        Assert.Equal((nearest + farthest) / 2, AI6Shared.GetAvgDistanceToEnemyPoints(from, player));
        Assert.Equal(AI6Shared.GetDistanceBetweenPoints(from, points[1]), AI6Shared.GetMaxDistanceToOwnPoints(from, player));
        Assert.Equal(AI6Shared.GetDistanceBetweenPoints(points[1], points[2]), AI6Shared.GetMinDistanceToEnemyPointsFromOwnPoints(player));
    }

    [Fact]
    public void WhatLiesOutsideTheScreenIsNotMeasured()
    {
        // The offset moves the visible area away from the buildings. With nothing left to measure,
        // the results are 0.
        battle.multiscreen.SetOffset(new(-5000, 0));
        Assert.Equal(0, AI6Shared.GetMinDistanceToEnemyPoints(points[0], player));
        Assert.Equal(0, AI6Shared.GetAvgDistanceToOwnPoints(points[0], player));
    }

    [Fact]
    public void WaysWithoutARouteCountOnlyInTheAverage()
    {
        var match = new TestMatch().Add(0, 0, 1, 20).Add(300, 0, 1, 20).Add(0, 500, 1, 20).Add(600, 0, 2, 20);
        // Another screen group cuts building 2 off from the rest, and -1 marks the missing route.
        match.map.points.list[2].screenGroups = [1];
        var battle = match.Load();
        var (player, from) = (battle.players.players[0], battle.gameplay.points[0]);
        Assert.Equal(-1, AI6Shared.GetDistanceBetweenPoints(from, battle.gameplay.points[2]));
        var distance = AI6Shared.GetMinDistanceToOwnPoints(from, player);
        // The minimum and maximum skip the building without a route. The average adds 0 for it but
        // still divides by two buildings, so a single distance of 300 would give 150.
        Assert.Equal((distance, distance / 2), (AI6Shared.GetMaxDistanceToOwnPoints(from, player), AI6Shared.GetAvgDistanceToOwnPoints(from, player)));
    }

    [Fact]
    public void BuildingsAreCountedAndValued()
    {
        // A null player means any owner: the houses are buildings 0, 2 and 4, and only the first
        // is the player's.
        Assert.Equal(3, AI6Shared.GetPointsOfSpecificTypeCount(battle, null, PointInfo.Type.House));
        Assert.Equal(1, AI6Shared.GetPointsOfSpecificTypeCount(battle, player, PointInfo.Type.House));
        // Flags can be combined. Domination adds buildings 0 and 4, the hill adds building 2.
        Assert.Equal(3, AI6Shared.GetObjectivePointsCount(battle, ModType.Domination | ModType.KingOfTheHill, null));
        Assert.Equal(1, AI6Shared.GetObjectivePointsCount(battle, ModType.Domination, player));
        Assert.Equal([1, 0], points.Take(2).Select(AI6Shared.GetPointProductionSpeed));
        Assert.Equal(10, AI6Shared.GetUpgradeCost(player, points[0]));
        Assert.Equal(0, AI6Shared.GetUpgradeCost(battle.players.players[1], points[3]));
        Assert.Equal(5, AI6Shared.GetConvertCost(player, points[0], PointInfo.Type.Tower));
        Assert.InRange(AI6Shared.GetRoadsCountWithinTowerRange(points[1]), 1, 10);
        Assert.Equal(100, AI6Shared.GetMoralePointsForPlayerMoraleLevel(player, 1));
    }
}
