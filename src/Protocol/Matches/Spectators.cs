namespace VL2.ServerApi;

/// <summary>Asks to watch a match of others.</summary>
public sealed class SpectateTO : ModelTO
{
    /// <summary>0 if only a player is known.</summary>
    public long roomId;

    /// <summary>Somebody who plays in it.</summary>
    public long userId;
}

/// <summary>The server's response: whether the player can watch the match.</summary>
public sealed class SpectateJoinTO : ModelTO
{
    /// <summary>Too many watch already.</summary>
    public const string Full = "Full";

    /// <summary>There is no such match, or the player may not watch it.</summary>
    public const string Over = "Over";

    public string roomId = "";

    /// <summary>Empty if they can.</summary>
    public string error = "";
}

/// <summary>For those who play a match: how many watch it.</summary>
public sealed class SpectatorsTO : ModelTO
{
    public int count;
}
