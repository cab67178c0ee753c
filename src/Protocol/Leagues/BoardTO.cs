namespace VL2.ServerApi;

public sealed class TrophyRoadSeasonBoardRequestTO : ModelTO
{
    public long seasonId;
}

public sealed class LeaderboardSeasonRequestTO : ModelTO
{
    public long seasonId;
}

/// <summary>A leaderboard of a season, a league or a hero.</summary>
public sealed class BoardTO : ModelTO
{
    public LeaderboardTrophyRoadUserInfoTO? myInfoTo;
    public LeaderboardTrophyRoadUserInfoTO[]? list;
    public LeaderboardTrophyRoadUserInfoTO[]? nearestHeroScores;
    public LeaderboardTrophyRoadUserInfoTO[]? nearestUserScores;
    public SeasonAdditionalRewards[]? seasonAdditionalRewards;

    /// <summary>The player with the most victories today; only on the leaderboard of the current season.</summary>
    public BestPlayerTO? bestPlayer;

    /// <summary>The reward at the end of the season for players in each league, in the order of the leagues.</summary>
    public CargoTO[]? leagueRewards;

    public sealed class LeaderboardTrophyRoadUserInfoTO : UserInfoSocialBaseTO
    {
        public int position;
        public int score;
        public CargoTO? cargo;

        /// <summary>
        /// The player's highest-rated hero in the season of the leaderboard, and the skin that this hero wears now. Both are 0 if the hero isn't
        /// known.
        /// </summary>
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
