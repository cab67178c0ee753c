using VL2.ServerApi;

namespace Server.People;

/// <summary>Packs that are always sold for a fixed price, such as gold and gems.</summary>
internal sealed class PackShelf() : Shelf(100, ShopPlace.Gold)
{
    public override IEnumerable<Product> GetProducts(Turn turn)
        => from pack in turn.economy.shop.packs.Index()
           let product = Product.Of(start + pack.Index, pack.Item.price, pack.Item.reward) with { place = pack.Item.place }
           select product.WithPoints(turn, pack.Item.roadPercent);

    public override IEnumerable<Product> GetShown(Turn turn)
        => GetProducts(turn).GroupBy(pack => pack.place).SelectMany(packs => packs.MarkBest(turn).MarkMostPopular(turn));
}
