namespace VL2.ServerApi;

/// <summary>Something that has happened to a player by itself. The server tells it until it hears that they have seen it.</summary>
public abstract class OwnNewsTO : ModelTO
{
    /// <summary>The number by which the game says that the player has seen it. 0 for what answers a call, which is told only there.</summary>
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
