/*
 * Checks the figures that computer players calculate from a battle, such as the number of
 * buildings of a type, production, costs and morale. One battle of five buildings is loaded and
 * then queried without playing a frame, so the results depend only on the setup.
 */
using VL2.Gameplay.Modules.AI;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace Simulation.Tests.Battles.AI;

public class BuildingValuesTests
{
    [Fact]
    public void BuildingsAreCountedAndValued()
    {
        var battle = new TestMatch()
            .Add(-600, 0, 1, 20).Add(-300, 0, 1, 20, PointInfo.Type.Tower).Add(200, 0, 2, 20).Add(600, 0, 2, 20, PointInfo.Type.Smithy, 4)
            .Add(0, 0, 0, 20)
            .Mark(domination: [0, 4], hill: 2).Load();
        var (player, points) = (battle.players.players[0], battle.gameplay.points);
        // Without a player the neutral building counts too, so the houses are 0, 2 and 4. With the
        // first player only building 0 is left.
        Assert.Equal(3, BuildingValues.GetPointsOfSpecificTypeCount(battle, null, PointInfo.Type.House));
        Assert.Equal(1, BuildingValues.GetPointsOfSpecificTypeCount(battle, player, PointInfo.Type.House));
        Assert.Equal((2, 1, 0), ObjectiveProgress.CountDominationPoints(player));
        Assert.Equal([1, 0], points.Take(2).Select(BuildingValues.GetPointProductionSpeed));
        Assert.Equal(10, BuildingValues.GetUpgradeCost(player, points[0]));
        // The smithy has level 4, and its upgrade cost is reported as 0.
        Assert.Equal(0, BuildingValues.GetUpgradeCost(battle.players.players[1], points[3]));
        Assert.Equal(5, BuildingValues.GetConvertCost(player, points[0], PointInfo.Type.Tower));
        Assert.InRange(BuildingValues.GetRoadsCountWithinTowerRange(points[1]), 1, 10);
        Assert.Equal(100, AI6AttackNeed.GetMoralePointsForPlayerMoraleLevel(player, 1));
    }
}
