namespace VL2.ServerApi;

/// <summary>A price paid by watching adverts.</summary>
public sealed class AdsCostTO
{
    public int adsPlacement;
    public int adsCurrent;
    public int adsMax;
}
