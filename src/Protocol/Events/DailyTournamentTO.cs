namespace VL2.ServerApi;

/// <summary>How the tournament of an event stands for the player: today, and over all of its days.</summary>
public sealed class DailyTournamentTO : ModelTO
{
    /// <summary>People by their places, and before those with the same reward a step that tells of it.</summary>
    public StepTO[]? dailyTop;
    public StepTO[]? allTimeTop;

    /// <summary>From 1.</summary>
    public int day;
    public int dailyTournamentEndsSec;

    /// <summary>What the first place of the day brings.</summary>
    public CargoTO[]? dailyReward;

    /// <summary>The player's own row. None before their first points of the day.</summary>
    public UserScoreTO? myScore;

    /// <summary>What the player's battles of the day have brought.</summary>
    public int[]? scores;

    /// <summary>How many battles of a day count, and how many of these, the best ones, are added up.</summary>
    public int battles;
    public int best;

    /// <summary>Either somebody, or what the places below bring.</summary>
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
