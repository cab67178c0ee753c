namespace VL2.ServerApi;

/// <summary>All commands that a client has asked for have been sent.</summary>
public sealed class SyncComplete : ModelTO
{
    /// <summary>Why the client can't play on, if so.</summary>
    public string? error;
}
