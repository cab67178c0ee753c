namespace VL2.ServerApi;

/// <summary>Report of a watched rewarded advert.</summary>
public sealed class AdVideoTO : ModelTO
{
    public int srcId;
    public long idx;
    public string? viewSource;
    public bool nv;
}
