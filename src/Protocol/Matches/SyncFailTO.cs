using VL2.Managers.Multiplayer;

namespace VL2.ServerApi;

/// <summary>This client plays another match than the others, and how it can come back.</summary>
public sealed class SyncFailTO : ModelTO
{
    public SyncFail.RestoreStateAction warnLevel;
    public long reconnectTick;
}
