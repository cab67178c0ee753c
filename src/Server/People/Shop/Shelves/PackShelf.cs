using VL2.ServerApi;

namespace Server.People;

/// <summary>Packs that are always sold for a fixed price, such as gold and gems.</summary>
internal sealed class PackShelf() : Shelf(100, MarketSection.Gold)
{
    public override IEnumerable<Product> GetProducts(CallContext context)
        => from pack in context.economy.shop.packs.Index()
           let product = Product.Of(start + pack.Index, pack.Item.price, pack.Item.reward) with { place = pack.Item.place }
           select product.WithPoints(context, pack.Item.roadPercent);

    public override IEnumerable<Product> GetShown(CallContext context)
        => GetProducts(context).GroupBy(pack => pack.place).SelectMany(packs => packs.MarkBest(context).MarkMostPopular(context));
}
