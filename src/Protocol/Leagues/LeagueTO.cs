namespace VL2.ServerApi;

public sealed class LeaderboardRequestTO : ModelTO
{
    public long userId;
    public int leagueId;
}

/// <summary>A league with its leaderboard.</summary>
public sealed class LeagueTO : ModelTO
{
    public int leagueId;
    public int leagueRatingMax;
    public int leagueSeason;
    public long seasonSecs;
    public BestPlayerTO? bestPlayer;
    public bool hasDivision;
    public long divisionSecs;
    public LeagueUserTO[]? topList;
    public LeagueUserTO[]? list;
    public LeagueDivisionAwardTO[]? awards;
}

public sealed class BestPlayerTO : ModelTO
{
    public int position;
    public long userId;
    public string? name;
    public int rating;
    public int wins;
}

public sealed class LeagueUserTO : ModelTO
{
    public int position;
    public long userId;
    public string? name;
    public int rating;
    public int positionDelta;
}

public sealed class LeagueDivisionAwardTO : ModelTO
{
    public int place;
    public LeaderboardAwardsTO.AwardTO? award;
}

public sealed class LeaderboardHeroRequestTO : ModelTO
{
    public long userId;
    public int heroId;
}

/// <summary>A hero leaderboard.</summary>
public sealed class LeagueHeroTO : ModelTO
{
    public LeagueUserTO[]? topList;
    public LeagueUserTO[]? list;
}

/// <summary>What waits at the beginning of each league.</summary>
public sealed class LeaderboardAwardsTO : ModelTO
{
    public AwardTO[]? items;

    public sealed class AwardTO : ModelTO
    {
        public int gold;
        public int gems;
        public int chestId;

        /// <summary>The league begins with it.</summary>
        public int rating;

        /// <summary>How much more gold is in all chests there than in the first league, in percent.</summary>
        public int chestGold;
    }
}
