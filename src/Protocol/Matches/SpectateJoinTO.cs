namespace VL2.ServerApi;

/// <summary>Whether somebody can watch the match that they have asked for.</summary>
public sealed class SpectateJoinTO : ModelTO
{
    /// <summary>Too many watch already.</summary>
    public const string Full = "Full";

    /// <summary>There is no such match, or not for them.</summary>
    public const string Over = "Over";

    public string roomId = "";

    /// <summary>Empty if they can.</summary>
    public string error = "";
}
