namespace VL2.ServerApi;

/// <summary>A code that moves the player to another machine.</summary>
public sealed class GetPinResponseTO : ModelTO
{
    public string? code;
}

/// <summary>Asks to which player a code belongs, before that player is moved.</summary>
public sealed class PrepareConnectByPinRequestTO : ModelTO
{
    public string? code;

    /// <summary>The address of the server that has created the code; null if that is the server that gets this request.</summary>
    public string? server;

    /// <summary>The version of the game on the new machine, which must be the same as on the old one. Only servers send it.</summary>
    public string? version;

    /// <summary>
    /// The <see cref="KX.Engine.ProductInfo.ReleaseNumber"/> on the new machine, which can't be lower than on the old one. Only servers send it.
    /// </summary>
    public int release;
}

/// <summary>The player to whom a code belongs. There is no profile if the code was wrong.</summary>
public sealed class ProfileLinkResponseTO : ModelTO
{
    public Profile[]? profiles;

    /// <summary>The ticket that completes the move. Unlike the code, it can't be guessed.</summary>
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

/// <summary>A request from a player's new machine, to complete the move.</summary>
public sealed class CompleteTransferResponseTO : ModelTO
{
    /// <summary>The <see cref="ProfileLinkResponseTO.ticket"/> that the server has returned for the code.</summary>
    public string? code;

    /// <inheritdoc cref="PrepareConnectByPinRequestTO.server"/>
    public string? server;

    /// <summary>The new secret by which the machine will sign in as this player.</summary>
    public string? guid;
}

/// <summary>The data of a player who moves to the server of another machine, without passwords and sign-in keys.</summary>
public sealed class AccountExportTO : ModelTO
{
    public string? document;
    public string? memory;
}
