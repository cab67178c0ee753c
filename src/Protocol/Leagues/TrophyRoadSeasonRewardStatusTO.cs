/*
 * Tells whether one reward is claimed; rewardId links it to the reward in the track.
 */
namespace VL2.ServerApi;

public sealed class TrophyRoadSeasonRewardStatusTO : ModelTO
{
    public long rewardId;
    public bool claimed;
}
