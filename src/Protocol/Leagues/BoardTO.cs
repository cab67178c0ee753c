namespace VL2.ServerApi;

public sealed class TrophyRoadSeasonBoardRequestTO : ModelTO
{
    public long seasonId;
}

public sealed class LeaderboardSeasonRequestTO : ModelTO
{
    public long seasonId;
}

/// <summary>A trophy-road season leaderboard.</summary>
public sealed class BoardTO : ModelTO
{
    public LeaderboardTrophyRoadUserInfoTO? myInfoTo;
    public LeaderboardTrophyRoadUserInfoTO[]? list;
    public LeaderboardTrophyRoadUserInfoTO[]? nearestHeroScores;
    public LeaderboardTrophyRoadUserInfoTO[]? nearestUserScores;
    public SeasonAdditionalRewards[]? seasonAdditionalRewards;

    /// <summary>Who has won most often today; only on the board of the season that runs.</summary>
    public BestPlayerTO? bestPlayer;

    /// <summary>What the season's end brings to whoever has come to each league, from the first on.</summary>
    public CargoTO[]? leagueRewards;

    public sealed class LeaderboardTrophyRoadUserInfoTO : UserInfoSocialBaseTO
    {
        public int position;
        public int score;
        public CargoTO? cargo;

        /// <summary>The hero with whom they have fought best in that season, and what that hero wears now. 0 if nobody knows.</summary>
        public int heroId;
        public int skinHeroIndex;
    }

    public sealed class SeasonAdditionalRewards : ModelTO
    {
        public int startPlace;
        public int endPlace;
        public CargoTO[]? rewards;
    }
}
