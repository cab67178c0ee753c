namespace VL2.ServerApi;

public sealed class OffersActivateTO : ModelTO
{
    public OfferActivateTO[]? items;
}
