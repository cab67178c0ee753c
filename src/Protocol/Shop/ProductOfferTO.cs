namespace VL2.ServerApi;

public sealed class ProductOfferTO : ProductTO
{
    public int offerId;
}
