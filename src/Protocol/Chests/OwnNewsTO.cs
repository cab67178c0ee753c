namespace VL2.ServerApi;

/// <summary>News for a player, such as rewards. The server repeats them until the client confirms that the player has seen them.</summary>
public abstract class OwnNewsTO : ModelTO
{
    /// <summary>The id with which the client confirms the news. It is 0 in the response to a call, which isn't repeated.</summary>
    public int newsId;
}

/// <summary>Confirms the news that a player has seen, by <see cref="OwnNewsTO.newsId"/>.</summary>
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
