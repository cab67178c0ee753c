namespace VL2.ServerApi;

/// <summary>Report that an offer trigger fired.</summary>
public sealed class OffersTriggerTO : ModelTO
{
    public string? triggerName;
    public string? customData;
}
