namespace VL2.ServerApi;

public sealed class UserShopTO : ModelTO
{
    public InAppTO[]? inApps;
    public PurchaseTO[]? purchases;
    public WeekOfferTO? weekly;
    public ShopGemsTO[]? gems;
    public ShopOfferTO[]? offers;
    public ShopSkinTO[]? skins;
    public ShopChallengeTO[]? challenges;
    public ShopPremiumTO[]? premiums;
    public int[]? campaigns;
}
