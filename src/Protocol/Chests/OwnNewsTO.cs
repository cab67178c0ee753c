namespace VL2.ServerApi;

/// <summary>
/// News for a player that don't come from their own call. The server repeats them until the game has confirmed that the player has seen them.
/// </summary>
public abstract class OwnNewsTO : ModelTO
{
    /// <summary>The id by which the game confirms it. 0 for the response to a call, which isn't repeated.</summary>
    public int newsId;
}

/// <summary>What a player has seen, by the numbers of <see cref="OwnNewsTO"/>.</summary>
public sealed class SeenNewsTO : ModelTO
{
    public int[]? ids;
}

/// <summary>Resources granted by a level-up.</summary>
public sealed class LevelUpDropTO : OwnNewsTO
{
    public int gold;
    public int gems;
    public int runes;
}
