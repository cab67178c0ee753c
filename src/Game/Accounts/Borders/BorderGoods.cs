using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Accounts;

/// <summary>The borders for portraits that the shop sells.</summary>
internal static class BorderGoods
{
    /// <summary>None for one that can only be won. Whoever has bought one wants to be seen with it.</summary>
    public static Product? Find(AvatarBorderInfo border)
        => SocialUtils.player.shop.Find(ShopPlace.Borders, Type.Border, border.clientId) is not { } product ? null : Product.Of(product, isBought =>
        {
            if (isBought) Wear(border);
        });

    public static void Wear(AvatarBorderInfo border) => new Claim<SaveAvatarBorderResponseTO>(source: null)
    {
        request = answer => SocialUtils.player.SetAvatarBorder(border.clientId, answer),
        isQuiet = true,
    }.Start();
}
