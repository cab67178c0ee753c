using static VL2.ServerApi.ProfileResponseTO.StatisticTO.SeasonTO;

namespace VL2.Profiles;

/// <summary>Counts of one kind of match.</summary>
public sealed class MatchStatistic(VariantTO data, int[] ratings)
{
    /// <summary>As it is today.</summary>
    public int Get(StatisticItem item) => item switch
    {
        StatisticItem.BestRating => ratings.DefaultIfEmpty().Max(),
        StatisticItem.AverageRating => (int)ratings.DefaultIfEmpty().Average(),
        _ => GetDays(item).LastOrDefault(),
    };

    /// <summary>Day by day, or only today if the server tells no more.</summary>
    public int[] GetDays(StatisticItem item) => item switch
    {
        StatisticItem.Games => data.gameCountChart ?? [data.gameCount],
        StatisticItem.Victories => data.victoryCountChart ?? [data.victoryCount],
        StatisticItem.Defeats => Compare((games, victories) => games - victories),
        StatisticItem.WinRate => Compare((games, victories) => games < 1 ? 0 : (int)double.Round(100.0 * victories / games)),
        StatisticItem.VictorySeries => data.victorySeriesChart ?? [data.victorySeries],
        StatisticItem.DefeatSeries => data.defeatSeriesChart ?? [data.defeatSeries],
        StatisticItem.HoursInBattle => data.hoursInBattleChart ?? [data.hoursInBattle],
        StatisticItem.PlayersVictorySeries => data.playersVictorySeriesChart ?? [data.playersVictorySeries],
        _ => ratings,
    };

    private int[] Compare(Func<int, int, int> compare) => data is { gameCountChart: { } games, victoryCountChart: { } victories }
        ? [.. games.Zip(victories, compare)]
        : [compare(data.gameCount, data.victoryCount)];
}

/// <summary>In the order in which lists show them.</summary>
public enum StatisticItem
{
    Games,
    Victories,
    Defeats,

    /// <summary>In percent.</summary>
    WinRate,
    VictorySeries,
    DefeatSeries,
    HoursInBattle,
    BestRating,
    AverageRating,

    /// <summary>Against people.</summary>
    PlayersVictorySeries,
}
