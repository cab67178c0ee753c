namespace VL2.ServerApi;

/// <summary>What game and servers agree about beside their calls.</summary>
public static class Constants
{
    /// <summary>A server listens at this port, unless it is told another one or something else was faster.</summary>
    public const int UsualPort = 4670;

    /// <summary>In letters.</summary>
    public const int ShortestPassword = 8;

    /// <summary>The digits of a code by which somebody is fetched to another machine.</summary>
    public const int PinLength = 6;

    /// <summary>In seconds.</summary>
    public const int PinLifetime = 300;

    // The generation of the calls.
    public const int r2017_09_PLATFORM = -80;
    public const int r2017_10_CHANNEL = -70;
    public const int r2017_11_SYNC = -60;
    public const int API_LEVEL = r2017_11_SYNC;
}
