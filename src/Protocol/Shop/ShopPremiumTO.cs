namespace VL2.ServerApi;

/// <summary>A premium product with an optional discounted variant.</summary>
public sealed class ShopPremiumTO : ModelTO
{
    public int clientId;
    public int days;
    public string? inAppOriginal;
    public string? productAlias;
    public string? inAppDiscount;
    public string? productDiscountAlias;
}
