namespace VL2.ServerApi;

/// <summary>An offer sold in the shop.</summary>
public sealed class ShopOfferTO : ModelTO
{
    public int id;
    public int clientId;
    public string? inApp;
    public CargoTO[]? data;
    public int heroLevel;
    public OfferItemTO[]? items;
    public OfferAdditional? additional;
}
