namespace VL2.ServerApi;

/// <summary>A product identity made by the client.</summary>
public sealed class GeneratedProductInfo
{
    public string? productAlias;
    public string? inApp;
    public string? inAppOld;
}
