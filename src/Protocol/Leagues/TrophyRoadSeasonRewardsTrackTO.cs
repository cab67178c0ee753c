namespace VL2.ServerApi;

public sealed class TrophyRoadSeasonRewardsTrackTO : ModelTO
{
    public long dataVersion;
    public int pointsFireproof;
    public TrophyRoadSeasonRewardTO[]? seasonRewards;
}
