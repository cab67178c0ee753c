namespace VL2.ServerApi;

/// <summary>A code by which the player can be fetched to another machine.</summary>
public sealed class GetPinResponseTO : ModelTO
{
    public string? code;
}

/// <summary>Asks who stands behind a code, before anything is changed.</summary>
public sealed class PrepareConnectByPinRequestTO : ModelTO
{
    public string? code;

    /// <summary>Where the code was made. Null if that is the server which is asked.</summary>
    public string? server;

    /// <summary>The version of the game that wants to have them: an older one wouldn't understand all that they own.</summary>
    public string? version;
}

/// <summary>Who stands behind a code. Nobody if it was wrong.</summary>
public sealed class ProfileLinkResponseTO : ModelTO
{
    public Profile[]? profiles;

    /// <summary>What brings them over. Nobody can guess it, so it isn't limited how often that is tried.</summary>
    public string? ticket;

    /// <summary>How many wrong codes are still allowed on this day.</summary>
    public int triesLeft;

    public sealed class Profile
    {
        public long userId;
        public string? name;
        public int exp;
        public int rating;
    }
}

/// <summary>Brings somebody to the machine that asks for it.</summary>
public sealed class CompleteTransferResponseTO : ModelTO
{
    /// <summary>The ticket that the code has brought.</summary>
    public string? code;

    /// <inheritdoc cref="PrepareConnectByPinRequestTO.server"/>
    public string? server;

    /// <summary>By this new secret the machine will sign in as them.</summary>
    public string? guid;
}

/// <summary>All that a server keeps of somebody, on the way to that of another machine. Nothing in it proves who they are.</summary>
public sealed class LuggageTO : ModelTO
{
    public string? document;
    public string? memory;
}
