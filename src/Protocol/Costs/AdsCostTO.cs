namespace VL2.ServerApi;

/// <summary>A price paid with free uses of the day.</summary>
public sealed class AdsCostTO
{
    public int adsPlacement;
    public int adsCurrent;
    public int adsMax;
}
