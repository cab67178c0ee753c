using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;

namespace VL2.Accounts;

/// <summary>The borders for portraits that the shop sells.</summary>
internal static class BorderGoods
{
    /// <summary>How the shop sells a border; null for one that can only be won. Whoever has bought one wants to be seen with it.</summary>
    public static Product? Find(AvatarBorderInfo border)
        => SocialUtils.player.shop.Find(ShopPlace.Borders, GiftType.Border, border.clientId) is { } product
            ? Product.Of(product, isBought =>
            {
                if (isBought) Wear(border);
            })
            : null;

    public static void Wear(AvatarBorderInfo border) => new Claim<SaveAvatarBorderResponseTO>(source: null)
    {
        request = answer => SocialUtils.player.SetAvatarBorder(border.clientId, answer),
        isQuiet = true,
    }.Start();
}
