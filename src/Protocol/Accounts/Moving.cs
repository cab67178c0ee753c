namespace VL2.ServerApi;

/// <summary>A code that moves the player to another machine.</summary>
public sealed class GetPinResponseTO : ModelTO
{
    public string? code;
}

/// <summary>Asks whose code this is, before anything is changed.</summary>
public sealed class PrepareConnectByPinRequestTO : ModelTO
{
    public string? code;

    /// <summary>The address of the server that has created the code; null for the server that gets this request.</summary>
    public string? server;

    /// <summary>The version of the game on the new machine: an older one wouldn't understand everything that the player owns.</summary>
    public string? version;
}

/// <summary>The player to whom a code belongs. There is no profile if the code was wrong.</summary>
public sealed class ProfileLinkResponseTO : ModelTO
{
    public Profile[]? profiles;

    /// <summary>The ticket that completes the move. It can't be guessed, so the number of tries isn't limited.</summary>
    public string? ticket;

    /// <summary>How many wrong codes the player can still enter today.</summary>
    public int triesLeft;

    public sealed class Profile
    {
        public long userId;
        public string? name;
        public int exp;
        public int rating;
    }
}

/// <summary>Moves a player to the machine that sends this request.</summary>
public sealed class CompleteTransferResponseTO : ModelTO
{
    /// <summary>The <see cref="ProfileLinkResponseTO.ticket"/> that the server has returned for the code.</summary>
    public string? code;

    /// <inheritdoc cref="PrepareConnectByPinRequestTO.server"/>
    public string? server;

    /// <summary>The new secret by which the machine will sign in as this player.</summary>
    public string? guid;
}

/// <summary>All data of a player, on the way to the server of another machine. It contains no secret with which anybody could sign in.</summary>
public sealed class LuggageTO : ModelTO
{
    public string? document;
    public string? memory;
}
