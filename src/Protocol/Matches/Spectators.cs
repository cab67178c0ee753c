namespace VL2.ServerApi;

/// <summary>Asks to watch a match of other players.</summary>
public sealed class SpectateTO : ModelTO
{
    /// <summary>The id of the match; 0 if the client only knows a player in it.</summary>
    public long roomId;

    /// <summary>A player in the match.</summary>
    public long userId;
}

/// <summary>The server's response: whether the player can watch the match.</summary>
public sealed class SpectateJoinTO : ModelTO
{
    /// <summary>Too many people watch the match already.</summary>
    public const string Full = "Full";

    /// <summary>There is no such match, or the player may not watch it.</summary>
    public const string Over = "Over";

    public string roomId = "";

    /// <summary>Why the player can't watch the match; empty if they can.</summary>
    public string error = "";
}

/// <summary>Tells the players of a match how many people watch it.</summary>
public sealed class SpectatorsTO : ModelTO
{
    public int count;
}
