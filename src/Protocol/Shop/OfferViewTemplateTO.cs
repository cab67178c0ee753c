namespace VL2.ServerApi;

/// <summary>How an offer is drawn.</summary>
public sealed class OfferViewTemplateTO : ModelTO
{
    public string? templateId;
    public int heroId;
    public int iconId;
    public int backImageId;
    public string[]? backColors;
    public float[]? bgGradientPositions;
    public string? itemPanelBackColor;
    public string? headerKey;
    public string? footerHeaderKey;
    public string? footerKey;
    public string? discount;
    public string? analyticsEventName;
}
