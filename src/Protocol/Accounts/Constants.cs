namespace VL2.ServerApi;

/// <summary>Constants that the game and its servers share.</summary>
public static class Constants
{
    /// <summary>The default port of a server.</summary>
    public const int DefaultPort = 4670;

    /// <summary>In characters.</summary>
    public const int MinPasswordLength = 8;

    /// <summary>The number of characters in a code that moves a player to another machine.</summary>
    public const int PinLength = 6;

    /// <summary>The time in seconds for which a code that moves a player is valid.</summary>
    public const int PinLifetime = 300;

    // The versions of the API. A server refuses players whose game has another API_LEVEL.
    public const int r2017_09_PLATFORM = -80;
    public const int r2017_10_CHANNEL = -70;
    public const int r2017_11_SYNC = -60;
    public const int API_LEVEL = r2017_11_SYNC;
}
