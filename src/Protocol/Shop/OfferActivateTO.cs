namespace VL2.ServerApi;

public sealed class OfferActivateTO : ModelTO
{
    public int id;
    public int heroId;
}
