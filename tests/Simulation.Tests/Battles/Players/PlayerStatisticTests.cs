/*
 * Adds one match's statistics to a running total and compares the result by key: 7 and 3 make 10
 * where counts add up and 3 where the newer value replaces the old, while 55 and 40 make 55 where
 * the larger one is kept.
 */
using VL2.Gameplay;
using static VL2.Gameplay.PlayerStatistic.Key;

namespace Simulation.Tests.Battles;

public class PlayerStatisticTests
{
    [Theory]
    [InlineData(UnitsProduceCount, 7, 3, 10)]
    [InlineData(PointsCount, 7, 3, 3)]
    [InlineData(MaxUnitsOnTheField, 55, 40, 55)]
    [InlineData(MaxMoraleStars, 2, 4, 4)]
    [InlineData(MultiplayerWins, 5, 1, 5)]
    [InlineData(PointsCatchedAll, 5, 1, 5)]
    public void EachStatisticIsCombinedByItsOwnRule(PlayerStatistic.Key key, float before, float match, float sum)
    {
        PlayerStatistic all = new(), last = new();
        all.values.Set(key, before);
        last.values.Set(key, match);
        all.Add(last);
        Assert.Equal(sum, all.Get(key));
    }
}
