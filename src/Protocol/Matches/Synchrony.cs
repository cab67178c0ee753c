using VL2.Managers.Multiplayer;

namespace VL2.ServerApi;

public sealed class PingTO : ModelTO
{
    public long ms;
    public int tick;
}

/// <summary>Somebody who plays with nobody but computer players can stop the time, and these wait.</summary>
public sealed class ClockTO : ModelTO
{
    /// <summary>The time of the first tick, moved by all pauses so far.</summary>
    public long gameStartTime;
    public bool isPaused;
}

/// <summary>All commands up to this tick are known to everybody.</summary>
public sealed class SyncedTill : ModelTO
{
    public long tick;
}

/// <summary>What a client's match looked like at the start of a tick.</summary>
public sealed class StateData : ModelTO
{
    public long tick;
    public int hash;
}

/// <summary>This client plays another match than the others, and how it can come back.</summary>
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

/// <summary>All commands that a client has asked for have been sent.</summary>
public sealed class SyncComplete : ModelTO
{
    /// <summary>Why the client can't play on, if so.</summary>
    public string? error;
}
