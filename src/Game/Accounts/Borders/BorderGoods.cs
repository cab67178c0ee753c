using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;

namespace VL2.Accounts;

/// <summary>The shop's borders for portraits.</summary>
internal static class BorderGoods
{
    /// <summary>
    /// The shop's product for a border; null if the shop doesn't have it. The player's portrait gets a purchased border immediately.
    /// </summary>
    public static Product? Find(AvatarBorderInfo border)
        => SocialUtils.player.shop.Find(MarketSection.Borders, GiftType.Border, border.clientId) is { } product
            ? Product.Of(product, isBought =>
            {
                if (isBought) Wear(border);
            })
            : null;

    public static void Wear(AvatarBorderInfo border) => new Claim<SaveAvatarBorderResponseTO>(source: null)
    {
        request = callback => SocialUtils.player.SetAvatarBorder(border.clientId, callback),
        isQuiet = true,
    }.Start();
}
