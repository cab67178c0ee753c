using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;
using static VL2.ServerApi.MerchantsShopResponseDataTO.ChallengeItemTO.PackCategoryTO;

namespace VL2.Shop;

/// <summary>What lies on the merchant's cart, while he is there.</summary>
internal sealed class MerchantSection() : ShopSection(ShopPlace.Merchant, "Merchant|Title", "icon/cart")
{
    private static ProfileMerchants merchants => SocialUtils.player.merchants;

    public override Func<double>? secondsLeft => merchants.Find(ProfileMerchants.Carter) is { } goods ? () => merchants.GetSeconds(goods) : null;

    public override IEnumerable<Product> GetProducts() => GetProducts(onBought: null);

    /// <param name="onBought">Hears when one of them is the player's.</param>
    public static IEnumerable<Product> GetProducts(Action? onBought)
        => from pack in merchants.Find(ProfileMerchants.Carter)?.items ?? []
           select new Product(pack.items!, new CostResources(pack.priceGold, pack.priceGems).ToCostArray(), button => Buy(button, pack, onBought))
           {
               oldPrice = new CostResources(pack.priceGoldOld, pack.priceGemsOld).ToCostArray(),
               isSold = pack.count == 0, // without a limit it is below 0
           };

    private static void Buy(CostButtonComponent button, PackTO pack, Action? onBought) => PurchasesManager.Buy(button, pack.fairId, isBought =>
    {
        if (isBought) onBought?.Invoke();
    });
}
