namespace VL2.ServerApi;

/// <summary>A line can't be said.</summary>
public sealed class ChatRefusal : ModelTO
{
    /// <summary>It will be possible in a moment: the game tries it again.</summary>
    public const string TooFast = "TooFast";

    /// <summary>The server can't keep it now, as on a full disk: the game tries it again later.</summary>
    public const string NotSaved = "NotSaved";

    // Whoever runs the server wants it so, or the other one isn't a friend any more, or the player isn't in that room or team.
    public const string Silenced = "Silenced", NotFriends = "NotFriends", Closed = "Closed", NoTeam = "NoTeam";

    /// <summary>That of the line.</summary>
    public long mark;

    /// <summary>One of the above.</summary>
    public string? reason;
}
