/*
 * Checks the distances between buildings that the AI uses, by comparing the minimum, maximum and
 * average with the distances of single pairs. The first two tests read the battle in the field,
 * and the last one loads its own because it needs a building without a route. No frames are
 * played.
 */
using VL2.Gameplay;
using VL2.Gameplay.Modules.AI;
using VL2.Gameplay.Modules.Gameplay;

namespace Simulation.Tests.Battles.AI;

public class DistancesTests
{
    /// <summary>A match with a row of two buildings for each player, and a neutral one.</summary>
    private readonly Battle battle = new TestMatch()
        .Add(-600, 0, 1, 20).Add(-300, 0, 1, 20, PointInfo.Type.Tower).Add(200, 0, 2, 20).Add(600, 0, 2, 20, PointInfo.Type.Smithy, 4)
        .Add(0, 0, 0, 20)
        .Load();

    private Player player => battle.players.players[0];

    private List<PointInfo> points => battle.gameplay.points;

    [Fact]
    public void DistancesAreMeasuredToOwnAndToEnemyBuildings()
    {
        var from = points[0];
        // The neutral building in the middle is nearer than both of these, so the results below
        // would differ if it counted as an enemy.
        var (nearest, farthest) = (Distances.GetDistanceBetweenPoints(from, points[2]), Distances.GetDistanceBetweenPoints(from, points[3]));
        Assert.InRange(nearest, 1, farthest - 1);
        Assert.Equal(nearest, Distances.GetMinDistanceToEnemyPoints(from, player));
        Assert.Equal((nearest + farthest) / 2, Distances.GetAvgDistanceToEnemyPoints(from, player));
        Assert.Equal(Distances.GetDistanceBetweenPoints(from, points[1]), Distances.GetMaxDistanceToOwnPoints(from, player));
        // The closest pair is the tower at -300 and the enemy house at 200.
        Assert.Equal(Distances.GetDistanceBetweenPoints(points[1], points[2]), Distances.GetMinDistanceToEnemyPointsFromOwnPoints(player));
    }

    [Fact]
    public void DistancesIgnoreBuildingsOutsideScreen()
    {
        // xUnit creates a new instance for each test, so the offset doesn't affect the others.
        // With no building left on the screen the result is 0.
        battle.multiscreen.SetOffset(new(-5000, 0));
        Assert.Equal(0, Distances.GetMinDistanceToEnemyPoints(points[0], player));
        Assert.Equal(0, Distances.GetAvgDistanceToOwnPoints(points[0], player));
    }

    [Fact]
    public void BuildingsWithoutRouteAffectOnlyAverageDistance()
    {
        var match = new TestMatch().Add(0, 0, 1, 20).Add(300, 0, 1, 20).Add(0, 500, 1, 20).Add(600, 0, 2, 20);
        // A different screen group cuts the third building off, which gives the distance -1 below.
        match.map.points.list[2].screenGroups = [1];
        var battle = match.Load();
        var (player, from) = (battle.players.players[0], battle.gameplay.points[0]);
        Assert.Equal(-1, Distances.GetDistanceBetweenPoints(from, battle.gameplay.points[2]));
        var distance = Distances.GetMinDistanceToOwnPoints(from, player);
        // The -1 must not become the minimum. The average still divides by two buildings, so a
        // distance of 300 would give 150.
        Assert.Equal((distance, distance / 2),
            (Distances.GetMaxDistanceToOwnPoints(from, player), Distances.GetAvgDistanceToOwnPoints(from, player)));
    }
}
