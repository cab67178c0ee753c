namespace VL2.ServerApi;

/// <summary>One live activity.</summary>
public sealed class LiveActivityTO : ModelTO
{
    public long id;
    public int clientId;
    public long activeTsOffset;
    public long endTsOffset;
    public long destroyTsOffset;
    public long currency;
    public LiveActivityContentItemTO[]? contents;
}
