using static VL2.ServerApi.ProfileResponseTO.StatisticTO;
using static VL2.ServerApi.ProfileResponseTO.StatisticTO.SeasonTO;

namespace VL2.Profiles;

/// <summary>The statistics of a player, or of one of their heroes, in one season or in all seasons together.</summary>
/// <param name="ratings">The player's ratings on the last days, even if these belong to other seasons.</param>
public sealed class SeasonStatistic(SeasonTO data, int[] ratings)
{
    public int id => data.id;

    /// <summary>The highest league that the player has reached. It depends on the sum of all their heroes' ratings.</summary>
    public int leagueIndex => data.leagueIndex;
    public int leagueRating => data.rating > 0 ? data.rating : data.leagueRating;

    /// <summary>The number of rated matches, for which the player searched without choosing a match type.</summary>
    public int ratedMatches
        => new[] { VariantType.FFA, VariantType.X2 }.Sum(type => GetVariantByType(type).Get(StatisticItem.Games));

    public MatchTypeStatistic GetVariantByType(VariantType type) => new(type switch
    {
        VariantType.FFA => data.ratingFFA,
        VariantType.X2 => data.ratingFFAx2,
        VariantType.Domination => data.domination,
        VariantType.KingOfTheHill => data.kingOfTheHill,
        _ => data.total,
    }, ratings);
}

/// <summary>The groups of matches with separate statistics.</summary>
public enum VariantType
{
    AllMatches = 1,
    FFA = 2,
    X2 = 4,
    Domination = 7,
    KingOfTheHill = 8,
}

/// <summary>The statistics of one <see cref="VariantType"/>.</summary>
public sealed class MatchTypeStatistic(VariantTO data, int[] ratings)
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

/// <summary>The numbers in a <see cref="MatchTypeStatistic"/>.</summary>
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

    /// <summary>The length of the current series of victories. <see cref="VictorySeries"/> is the longest one.</summary>
    PlayersVictorySeries,
}
