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

/// <summary>A leaderboard of players for one hero.</summary>
public sealed class LeagueHeroTO : ModelTO
{
    public LeagueUserTO[]? topList;
    public LeagueUserTO[]? list;
}

/// <summary>The rewards for reaching each league.</summary>
public sealed class LeaderboardAwardsTO : ModelTO
{
    public AwardTO[]? items;

    public sealed class AwardTO : ModelTO
    {
        public int gold;
        public int gems;
        public int chestId;

        /// <summary>The rating at which the league begins.</summary>
        public int rating;

        /// <summary>The extra gold in all chests of this league, in percent of the gold in the first league.</summary>
        public int chestGold;
    }
}
