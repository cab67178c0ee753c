/*
 * Asks for the statistics of one profile in one season.
 */
namespace VL2.ServerApi;

public sealed class SeasonStatisticReqTO : ModelTO
{
    public long profileId;
    public int seasonId;
}
