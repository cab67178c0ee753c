namespace VL2.ServerApi;

/// <summary>A trophy-road season leaderboard.</summary>
public sealed class BoardTO : ModelTO
{
    public LeaderboardTrophyRoadUserInfoTO? myInfoTo;
    public LeaderboardTrophyRoadUserInfoTO[]? list;
    public LeaderboardTrophyRoadUserInfoTO[]? nearestHeroScores;
    public LeaderboardTrophyRoadUserInfoTO[]? nearestUserScores;
    public SeasonAdditionalRewards[]? seasonAdditionalRewards;

    /// <summary>What the season's end brings to whoever has come to each league, from the first on.</summary>
    public CargoTO[]? leagueRewards;

    public sealed class LeaderboardTrophyRoadUserInfoTO : UserInfoSocialBaseTO
    {
        public int position;
        public int score;
        public CargoTO? cargo;
    }

    public sealed class SeasonAdditionalRewards : ModelTO
    {
        public int startPlace;
        public int endPlace;
        public CargoTO[]? rewards;
    }
}
