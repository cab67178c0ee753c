namespace VL2.ServerApi;

/// <summary>Result of the finished league season.</summary>
public sealed class SeasonCompletionTO : ModelTO
{
    public int season;

    /// <summary>The best league that the player has reached in the season.</summary>
    public int leagueId;
    public int rating;

    /// <summary>The player's final place in the season; 0 if the player hasn't fought.</summary>
    public int place;

    /// <summary>The chests among the rewards, which the player opens on the home page.</summary>
    public CargoTO[]? chests;

    /// <summary>Gold for the rating that strong heroes lose at the end of the season.</summary>
    public int goldForParticipation;
    public HeroSeasonRatingRecalculationTO[]? heroSeasonRatingRecalculations;

    /// <summary>All other rewards.</summary>
    public CargoTO[]? cargoes;

    /// <summary>Whether the rewards include some from the season's roads and quests that the player hadn't taken.</summary>
    public bool hadRest;

    /// <summary>The percentage of players who have reached the highest league; below 0 if it isn't known.</summary>
    public int proLeaguePercentage;

    /// <summary>Whether a match of the player was still running when the season ended. It counts for the next season.</summary>
    public bool hasMatchMovedOn;
}

public sealed class HeroSeasonRatingRecalculationTO : ModelTO
{
    public int heroId;
    public int seasonId;
    public int achievedRating;
    public int recalculatedRating;
    public CargoTO[]? compensation;
}

/// <summary>Request for a hero's prizes from past weeks of the league.</summary>
public sealed class SeasonHeroRewardTO : ModelTO
{
    public int seasonId;
    public int heroId;
}
