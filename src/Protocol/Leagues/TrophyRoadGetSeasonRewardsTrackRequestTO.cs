/*
 * Asks for the steps and rewards of one season's road.
 */
namespace VL2.ServerApi;

public sealed class TrophyRoadGetSeasonRewardsTrackRequestTO : ModelTO
{
    public int seasonId;
}
