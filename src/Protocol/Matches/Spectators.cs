namespace VL2.ServerApi;

/// <summary>Somebody wants to watch a match that others play.</summary>
public sealed class SpectateTO : ModelTO
{
    /// <summary>0 if only a player is known.</summary>
    public long roomId;

    /// <summary>Somebody who plays in it.</summary>
    public long userId;
}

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

/// <summary>For those who play a match: how many watch it.</summary>
public sealed class SpectatorsTO : ModelTO
{
    public int count;
}
