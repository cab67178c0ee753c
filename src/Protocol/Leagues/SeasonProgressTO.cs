namespace VL2.ServerApi;

/// <summary>The player's progress on the roads of the season, and the rewards that they have taken. Steps count from 0.</summary>
public sealed class SeasonProgressTO : ModelTO
{
    /// <summary>The player's highest rating in the season. It determines which steps of the rating road are reached.</summary>
    public int bestRating;
    public int[]? roadTaken;

    public bool hasPass;
    public int[]? freeTaken;
    public int[]? passTaken;

    /// <summary>The pass of the next season; null until the last days of the current season.</summary>
    public ProductTO? nextPass;

    /// <summary>The pass of the next season together with its first levels, as one product.</summary>
    public ProductTO? nextPassWithLevels;

    /// <summary>
    /// The new skin that the next pass brings; null if there is none, if the player already has it, or if the next pass isn't on sale yet.
    /// </summary>
    public CargoTO? nextLook;
}
