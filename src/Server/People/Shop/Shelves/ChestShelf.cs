using VL2.ServerApi;

namespace Server.People;

/// <summary>Chests that are sold for gems. Some of them also bring points for a running event.</summary>
internal sealed class ChestShelf() : Shelf(200, MarketSection.Chests)
{
    public override IEnumerable<Product> GetProducts(CallContext context)
        => from chest in context.economy.chests.all
           where chest.gems > 0
           let product = Product.Of(start + (int)chest.kind, [new Gems { count = chest.gems }], [new Chest { kind = chest.kind }])
           select product.WithPoints(context, chest.roadPercent);

    public override IEnumerable<Product> GetShown(CallContext context) => GetProducts(context).MarkBest(context).MarkMostPopular(context);
}
