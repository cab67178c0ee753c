using static VL2.ServerApi.ProfileResponseTO.StatisticTO.SeasonTO;

namespace VL2.Profiles;

/// <summary>Counts of one kind of match.</summary>
public sealed class MatchStatistic(VariantTO data, int[] ratings)
{
    public int Get(StatisticItem item) => item switch
    {
        StatisticItem.Games => data.gameCount,
        StatisticItem.Victories => data.victoryCount,
        StatisticItem.Defeats => data.gameCount - data.victoryCount,
        StatisticItem.WinRate => data.gameCount < 1 ? 0 : (int)double.Round(100.0 * data.victoryCount / data.gameCount),
        StatisticItem.VictorySeries => data.victorySeries,
        StatisticItem.DefeatSeries => data.defeatSeries,
        StatisticItem.HoursInBattle => data.hoursInBattle,
        StatisticItem.PlayersVictorySeries => data.playersVictorySeries,
        StatisticItem.BestRating => ratings.DefaultIfEmpty().Max(),
        _ => (int)ratings.DefaultIfEmpty().Average(),
    };
}

/// <summary>Counts, in the order in which lists show them.</summary>
public enum StatisticItem
{
    Games,
    Victories,
    Defeats,

    /// <summary>Victories in percent.</summary>
    WinRate,
    VictorySeries,
    DefeatSeries,
    HoursInBattle,
    BestRating,
    AverageRating,

    /// <summary>Victories over people in a row.</summary>
    PlayersVictorySeries,
}
