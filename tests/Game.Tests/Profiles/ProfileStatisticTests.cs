using VL2.Profiles;

namespace Game.Tests.Profiles;

public class ProfileStatisticTests
{
    private readonly ProfileStatistic statistic = new();

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(3, 2, 67)]
    [InlineData(8, 1, 12)]
    public void TheWinRateIsInPercent(int games, int victories, int expected)
    {
        statistic.SetInfo(new() { total = new() { total = new() { gameCount = games, victoryCount = victories } } });
        Assert.Equal(expected, GetTotal(StatisticItem.WinRate));
    }

    [Fact]
    public void SeasonsAddUp()
    {
        statistic.SetInfo(new()
        {
            seasons =
            [
                new() { id = 2, total = new() { gameCount = 5, victoryCount = 3 } },
                new() { id = 1, total = new() { gameCount = 4, victoryCount = 1 } },
            ],
            ratingDays = [100, 130, 121],
        });
        statistic.AddSeason(new() { id = 0 });
        Assert.Equal([0, 1, 2], statistic.seasons.Select(season => season.id));
        Assert.Equal((9, 4, 5), (GetTotal(StatisticItem.Games), GetTotal(StatisticItem.Victories), GetTotal(StatisticItem.Defeats)));
        Assert.Equal((130, 117), (GetTotal(StatisticItem.BestRating), GetTotal(StatisticItem.AverageRating)));
    }

    [Fact]
    public void NewPlayerHasNoRatingHistory()
    {
        statistic.SetInfo(null);
        Assert.Empty(statistic.ratingByDays);
        Assert.Equal(0, GetTotal(StatisticItem.BestRating));
    }

    private int GetTotal(StatisticItem item) => statistic.total.GetVariantByType(VariantType.AllMatches).Get(item);
}
