namespace VL2.ServerApi;

public sealed class TrophyRoadDataTO : ModelTO
{
    public long dataVersion;
    public int activeSeasonId;
    public double activeSeasonTimeLeftSeconds;
}

public sealed class TrophyRoadGetSeasonRewardsTrackRequestTO : ModelTO
{
    public int seasonId;
}

public sealed class TrophyRoadSeasonRewardsTrackTO : ModelTO
{
    public long dataVersion;
    public int pointsFireproof;

    /// <summary>The rating points for a victory.</summary>
    public int pointsForVictory;

    public TrophyRoadSeasonRewardTO[]? seasonRewards;
}

public sealed class TrophyRoadSeasonRewardTO : ModelTO
{
    public int rating;

    /// <summary>The index of the league that begins at this step; 0 for none.</summary>
    public int leagueIndex;

    public Reward? reward;

    public sealed class Reward
    {
        public long rewardId;
        public CargoTO[]? items;

        /// <summary>The replacement for <see cref="items"/> that the player already has from an earlier season.</summary>
        public CargoTO[]? alternateItems;
    }
}

public sealed class TrophyRoadGetSeasonRewardsStatusRequestTO : ModelTO
{
    public int seasonId;
}

public sealed class TrophyRoadSeasonRewardsStatusTO : ModelTO
{
    public TrophyRoadSeasonRewardStatusTO[]? statuses;
}

public sealed class TrophyRoadSeasonRewardStatusTO : ModelTO
{
    public long rewardId;
    public bool claimed;
}

public sealed class TrophyRoadClaimRewardRequestTO : ModelTO
{
    public long seasonId;
    public long rewardId;
}

public sealed class TrophyRoadClaimRewardTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}
