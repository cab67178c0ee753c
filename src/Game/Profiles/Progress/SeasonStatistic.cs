using static VL2.ServerApi.ProfileResponseTO.StatisticTO;

namespace VL2.Profiles;

/// <summary>What somebody has done in one season.</summary>
/// <param name="ratings">The rating day by day.</param>
public sealed class SeasonStatistic(SeasonTO data, int[] ratings)
{
    public int id => data.id;

    /// <summary>The highest league that all heroes together have reached.</summary>
    public int leagueIndex => data.leagueIndex;
    public int leagueRating => data.rating > 0 ? data.rating : data.leagueRating;

    public MatchStatistic GetVariantByType(VariantType type) => new(type switch
    {
        VariantType.FFA => data.ratingFFA,
        VariantType.X2 => data.ratingFFAx2,
        VariantType.Domination => data.domination,
        VariantType.KingOfTheHill => data.kingOfTheHill,
        _ => data.total,
    }, ratings);
}

/// <summary>The kinds of matches that are counted by themselves.</summary>
public enum VariantType
{
    AllMatches = 1,
    FFA = 2,
    X2 = 4,
    Domination = 7,
    KingOfTheHill = 8,
}
