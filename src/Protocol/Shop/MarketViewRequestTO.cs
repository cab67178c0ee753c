namespace VL2.ServerApi;

/// <summary>Request for the catalogue of one platform.</summary>
public sealed class MarketViewRequestTO : ModelTO
{
    public string? platform;
}
