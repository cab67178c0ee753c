namespace VL2.ServerApi;

/// <summary>The product catalogue.</summary>
public sealed class ShopTO : ModelTO
{
    public int version;
    public ProductHeroSkinTO[]? heroesSkins;
    public ProductCampaignTO[]? campaignItems;
    public ProductAvatarBorderTO[]? avatarBorders;
    public ProductGemsTO[]? gemsItems;
    public ProductHeroTO[]? heroes;
    public ProductOfferTO[]? offers;
}
