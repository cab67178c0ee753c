namespace VL2.ServerApi;

/// <summary>The generation of the calls between game and servers.</summary>
public static class Constants
{
    public const int r2017_09_PLATFORM = -80;
    public const int r2017_10_CHANNEL = -70;
    public const int r2017_11_SYNC = -60;
    public const int API_LEVEL = r2017_11_SYNC;
}
