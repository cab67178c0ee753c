/*
 * Describes a season's road: its steps with their rewards, and the rating points. Claim states
 * travel separately, in TrophyRoadSeasonRewardsStatusTO.
 */
namespace VL2.ServerApi;

public sealed class TrophyRoadSeasonRewardsTrackTO : ModelTO
{
    public long dataVersion;
    public int pointsFireproof;

    /// <summary>What one victory brings.</summary>
    public int pointsForVictory;

    public TrophyRoadSeasonRewardTO[]? seasonRewards;
}
