namespace VL2.ServerApi;

/// <summary>How far this client has loaded the match.</summary>
public sealed class SetProgressData : ModelTO
{
    /// <summary>From 0 to 1.</summary>
    public float value;
    public bool completed;
}

/// <summary>How far everybody has loaded the match.</summary>
public sealed class ProgressData : ModelTO
{
    public Item[] items = [];
    public string? debugString;

    public struct Item
    {
        public long userId;

        /// <summary>From 0 to 1.</summary>
        public float value;

        /// <summary>False for players who have left.</summary>
        public bool connected;
    }
}

/// <summary>Everybody has loaded the match.</summary>
public sealed class LoadedTO : ModelTO
{
    /// <summary>The time of the first tick, by the server's clock in milliseconds.</summary>
    public long gameStartTime;
}
