/*
 * Lists claim states apart from the track; entries are matched by rewardId.
 */
namespace VL2.ServerApi;

public sealed class TrophyRoadSeasonRewardsStatusTO : ModelTO
{
    public TrophyRoadSeasonRewardStatusTO[]? statuses;
}
