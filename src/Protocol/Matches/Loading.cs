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

        /// <summary>False for players who have left or take too long.</summary>
        public bool connected;
    }
}

/// <summary>Tells a client when the match begins, or has begun.</summary>
public sealed class LoadedTO : ModelTO
{
    /// <summary>The time from which ticks are counted, by the server's clock in milliseconds.</summary>
    public long gameStartTime;
}
