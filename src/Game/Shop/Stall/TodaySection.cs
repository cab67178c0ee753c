using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>What is there only today, and what comes again. The free things come first.</summary>
internal sealed class TodaySection() : ShopSection(ShopPlace.Today, "Shop|Today", "icon/clock")
{
    public override IEnumerable<Product> GetProducts() => base.GetProducts().OrderBy(product => product.price.Length);
}
