using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>What is there only today, the free things first.</summary>
internal sealed class TodaySection() : ShopSection(ShopPlace.Today, "Shop|Today", "icon/clock")
{
    public override IEnumerable<Product> GetProducts() => base.GetProducts().Concat(GetGifts()).OrderBy(product => product.price.Length);

    private static IEnumerable<Product> GetGifts()
        => from cargo in AdsManager.GetCargoes(FreeUse.Cards)
           select new Product([cargo], [], button => AdsManager.Take(FreeUse.Cards, button)) { isSold = !AdsManager.IsFreeView(FreeUse.Cards) };
}
