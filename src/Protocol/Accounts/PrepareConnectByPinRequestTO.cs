namespace VL2.ServerApi;

/// <summary>Asks who stands behind a code, before anything is changed.</summary>
public sealed class PrepareConnectByPinRequestTO : ModelTO
{
    public string? code;

    /// <summary>Where the code was made. Null if that is the server which is asked.</summary>
    public string? server;

    /// <summary>That of the game which wants to have them: an older one wouldn't understand all that they own.</summary>
    public string? version;
}
