/*
 * Returns a profile's season statistics, with those of heroes under string keys.
 */
namespace VL2.ServerApi;

public sealed class SeasonStatisticResponse : ModelTO
{
    public ProfileResponseTO.StatisticTO.SeasonTO? profile;
    public Dictionary<string, ProfileResponseTO.StatisticTO.SeasonTO>? heroes;
}
