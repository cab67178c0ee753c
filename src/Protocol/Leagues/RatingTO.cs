namespace VL2.ServerApi;

/// <summary>Rating cups earned by one battle, by source.</summary>
public struct RatingTO
{
    public int totalCups;
    public int heroRateCups;
    public int opponentRateCups;
    public int modeOfTheDayCups;
    public int winStreakCups;
    public int winStreakLength;
    public int placementRatingCups;

    /// <summary>What the sources add up to. The server may have decided on another total.</summary>
    public readonly int GetSumRating() => heroRateCups + opponentRateCups + modeOfTheDayCups + winStreakCups + placementRatingCups;
}
