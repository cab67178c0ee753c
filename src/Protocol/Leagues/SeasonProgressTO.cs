namespace VL2.ServerApi;

/// <summary>How far somebody is on the roads of the season, and what they have taken there. Steps count from 0.</summary>
public sealed class SeasonProgressTO : ModelTO
{
    /// <summary>The road of the rating goes by it, so a defeat never closes a step.</summary>
    public int bestRating;
    public int[]? roadTaken;

    public bool hasPass;
    public int[]? freeTaken;
    public int[]? passTaken;

    /// <summary>The pass of the next season, in the last days of this one. Null before.</summary>
    public ProductTO? nextPass;

    /// <summary>The pass of the next season with its first levels.</summary>
    public ProductTO? nextPassWithLevels;

    /// <summary>The look that lies at the end of the next pass; null if there is none, or as long as that pass isn't sold.</summary>
    public CargoTO? nextLook;
}
