/*
 * Tells which season is active and how many seconds of it remain.
 */
namespace VL2.ServerApi;

public sealed class TrophyRoadDataTO : ModelTO
{
    public long dataVersion;
    public int activeSeasonId;
    public double activeSeasonTimeLeftSeconds;
}
