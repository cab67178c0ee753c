using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Shop;

/// <summary>What is there only today, the free things first.</summary>
internal sealed class TodaySection() : ShopSection(ShopPlace.Today, "Shop|Today", "icon/clock")
{
    private static ProfileShop shop => SocialUtils.player.shop;

    public override Func<double> secondsLeft => () => shop.GetSeconds(shop.data.daily?.endSeconds ?? 0);

    public override IEnumerable<Product> GetProducts() => GetGoods().Concat(GetGifts()).OrderBy(product => product.price.Length);

    private static IEnumerable<Product> GetGoods()
        => from item in shop.data.daily?.items ?? []
           let price = item.cost is { } cost ? new CostResources(cost).ToCostArray() : []
           select new Product(item.data ?? [], price, button => PurchasesManager.Buy(button, item.slotId)) { isSold = item.isPurchased, isGift = price.Length == 0 };

    private static IEnumerable<Product> GetGifts()
        => from cargo in AdsManager.GetCargoes(FreeUse.Cards)
           select new Product([cargo], [], button => AdsManager.Take(FreeUse.Cards, button)) { isSold = !AdsManager.IsFreeView(FreeUse.Cards), isGift = true };
}
