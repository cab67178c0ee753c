namespace VL2.ServerApi;

/// <summary>The player's state in the tournament of an event: today, and over all days.</summary>
public sealed class DailyTournamentTO : ModelTO
{
    /// <summary>Players in the order of their places. Each group of places with the same reward begins with an entry for this reward.</summary>
    public StepTO[]? dailyTop;
    public StepTO[]? allTimeTop;

    /// <summary>The day of the tournament, from 1.</summary>
    public int day;
    public int dailyTournamentEndsSec;

    /// <summary>The reward for the first place of the day.</summary>
    public CargoTO[]? dailyReward;

    /// <summary>The player's own row. Null before their first points of the day.</summary>
    public UserScoreTO? myScore;

    /// <summary>The scores of the player's battles today.</summary>
    public int[]? scores;

    /// <summary>How many battles count on each day, and how many of the best scores among them are added up.</summary>
    public int battles;
    public int best;

    /// <summary>Either a player, or the reward for a range of places.</summary>
    public sealed class StepTO : ModelTO
    {
        public UserScoreTO? score;
        public RewardsTO? reward;
    }

    public sealed class RewardsTO : ModelTO
    {
        public int from;
        public int to;
        public CargoTO[]? rewards;
    }

    public sealed class UserScoreTO : ModelTO
    {
        public long userId;
        public string? name;
        public bool premiumFlag;
        public int place;
        public int rating;
        public int avatarIndex;
        public int avatarBorderIndex;
    }
}
