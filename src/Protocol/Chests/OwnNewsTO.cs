namespace VL2.ServerApi;

/// <summary>
/// News for a player, such as rewards. If they come with the profile, the server repeats them until the client confirms that the player has seen
/// them.
/// </summary>
public abstract class OwnNewsTO : ModelTO
{
    /// <summary>The id with which the client confirms the news; 0 if they need no confirmation.</summary>
    public int newsId;
}

/// <summary>Confirms the news that a player has seen, by <see cref="OwnNewsTO.newsId"/>.</summary>
public sealed class SeenNewsTO : ModelTO
{
    public int[]? ids;
}

/// <summary>The resources that the player gets for a new level.</summary>
public sealed class LevelUpDropTO : OwnNewsTO
{
    public int gold;
    public int gems;
    public int runes;
}
