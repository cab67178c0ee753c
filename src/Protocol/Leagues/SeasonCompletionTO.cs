namespace VL2.ServerApi;

/// <summary>Result of the finished league season.</summary>
public sealed class SeasonCompletionTO : ModelTO
{
    public int season;

    /// <summary>The highest that was reached.</summary>
    public int leagueId;
    public int rating;

    /// <summary>Among all who have fought, and the neighbours beside them; 0 for those who haven't.</summary>
    public int place;

    /// <summary>What it has brought to be opened at home.</summary>
    public CargoTO[]? chests;

    /// <summary>Gold for the ratings that heroes have lost.</summary>
    public int goldForParticipation;
    public HeroSeasonRatingRecalculationTO[]? heroSeasonRatingRecalculations;

    /// <summary>All else that was credited.</summary>
    public CargoTO[]? cargoes;

    /// <summary>Among it is what still waited on the season's roads and among its quests.</summary>
    public bool hadRest;

    /// <summary>How many percent of all who have fought have come to the highest league; below 0 if nobody knows.</summary>
    public int proLeaguePercentage;

    /// <summary>A match was still running when it ended, and counts for the next one.</summary>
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

/// <summary>Request for a hero's season reward.</summary>
public sealed class SeasonHeroRewardTO : ModelTO
{
    public int seasonId;
    public int heroId;
}
