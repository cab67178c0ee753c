namespace VL2.ServerApi;

/// <summary>The player's progress on the roads of the season, and the rewards that they have taken. Steps count from 0.</summary>
public sealed class SeasonProgressTO : ModelTO
{
    /// <summary>The rating road depends on the best rating, so a defeat never closes a step.</summary>
    public int bestRating;
    public int[]? roadTaken;

    public bool hasPass;
    public int[]? freeTaken;
    public int[]? passTaken;

    /// <summary>The pass of the next season, in the last days of this one. Null before.</summary>
    public ProductTO? nextPass;

    /// <summary>The pass of the next season with its first levels.</summary>
    public ProductTO? nextPassWithLevels;

    /// <summary>The skin at the end of the next pass; null if there is none, or if that pass isn't sold yet.</summary>
    public CargoTO? nextLook;
}
