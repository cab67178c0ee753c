namespace VL2.ServerApi;

/// <summary>Request for one of the free uses of the day.</summary>
public sealed class AdVideoTO : ModelTO
{
    public int srcId;
    public long idx;
    public string? viewSource;
    public bool nv;
}
