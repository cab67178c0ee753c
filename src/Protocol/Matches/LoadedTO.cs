namespace VL2.ServerApi;

/// <summary>Everybody has loaded the match.</summary>
public sealed class LoadedTO : ModelTO
{
    /// <summary>The time of the first tick, by the server's clock in milliseconds.</summary>
    public long gameStartTime;
}
