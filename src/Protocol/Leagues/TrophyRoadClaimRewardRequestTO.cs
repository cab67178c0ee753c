/*
 * Claims one reward of a season; seasonId is long here, but int in the track and status requests.
 */
namespace VL2.ServerApi;

public sealed class TrophyRoadClaimRewardRequestTO : ModelTO
{
    public long seasonId;
    public long rewardId;
}
