namespace VL2.ServerApi;

/// <summary>All commands up to this tick are known to everybody.</summary>
public sealed class SyncedTill : ModelTO
{
    public long tick;
}
