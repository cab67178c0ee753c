namespace VL2.ServerApi;

/// <summary>One thing of an offer, for gems or gold.</summary>
public sealed class OfferItemTO : ModelTO
{
    public int clientId;
    public CargoTO[]? cargoes;
    public int? priceGems;
    public int? priceGold;
    public int? priceGemsOld;
    public int? priceGoldOld;
    public long fairId;
    public string? inApp;
    public string? inAppOld;
    public string? productAlias;
}
