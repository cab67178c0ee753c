using VL2.Managers.Multiplayer;

namespace VL2.ServerApi;

public sealed class PingTO : ModelTO
{
    public long ms;
    public int tick;
}

/// <summary>The clock of a match. It can be paused if only one person plays.</summary>
public sealed class ClockTO : ModelTO
{
    /// <summary>The time of the first tick, plus the length of all pauses so far.</summary>
    public long gameStartTime;
    public bool isPaused;
}

/// <summary>Tells a client up to which tick all commands of the match are known.</summary>
public sealed class SyncedTill : ModelTO
{
    public long tick;
}

/// <summary>The hash of a client's match at the start of a tick.</summary>
public sealed class StateData : ModelTO
{
    public long tick;
    public int hash;
}

/// <summary>Tells a client that its match has a wrong state or is at a wrong tick, and how to correct that.</summary>
public sealed class SyncFailTO : ModelTO
{
    public SyncFail.RestoreStateAction warnLevel;
    public long reconnectTick;
}

public sealed class ReconnectTO : ModelTO
{
    public long roomId;
    public long lastTick;
}

/// <summary>The last message of the response to a <see cref="ReconnectTO"/>, after all commands that the client has missed.</summary>
public sealed class SyncComplete : ModelTO
{
    /// <summary>Why the client can't return to the match; null or empty if it can.</summary>
    public string? error;
}
