namespace VL2.ServerApi;

/// <summary>The player's progress on the roads of the season, and the rewards that they have taken. Steps count from 0.</summary>
public sealed class SeasonProgressTO : ModelTO
{
    /// <summary>The player's best rating in the season. The steps of the rating road depend on it, so a defeat never closes one.</summary>
    public int bestRating;
    public int[]? roadTaken;

    public bool hasPass;
    public int[]? freeTaken;
    public int[]? passTaken;

    /// <summary>The pass of the next season; null until the last days of this one.</summary>
    public ProductTO? nextPass;

    /// <summary>The pass of the next season with its first levels.</summary>
    public ProductTO? nextPassWithLevels;

    /// <summary>The skin at the end of the next pass; null if there is none, or if the next pass isn't sold yet.</summary>
    public CargoTO? nextLook;
}
