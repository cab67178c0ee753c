/*
 * Holds the season-statistics messages: one request names a profile, the other a hero without a
 * profile, and the response has room for both kinds of result.
 */
namespace VL2.ServerApi;

public sealed class SeasonStatisticReqTO : ModelTO
{
    public long profileId;
    public int seasonId;
}

public sealed class SeasonHeroStatisticReqTO : ModelTO
{
    public int seasonId;
    public int heroId;
}

public sealed class SeasonStatisticResponse : ModelTO
{
    public ProfileResponseTO.StatisticTO.SeasonTO? profile;
    public Dictionary<string, ProfileResponseTO.StatisticTO.SeasonTO>? heroes;
}
