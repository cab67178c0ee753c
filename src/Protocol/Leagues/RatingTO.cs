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
}
