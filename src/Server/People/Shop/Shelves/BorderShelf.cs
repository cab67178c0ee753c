using VL2.ServerApi;

namespace Server.People;

/// <summary>Borders for portraits.</summary>
internal sealed class BorderShelf() : Shelf(700, MarketSection.Borders)
{
    public override FeatureId? feature => null; // the page of all frames sells them, too

    public override IEnumerable<Product> GetProducts(CallContext context)
        => from kind in context.economy.shop.borders
           from border in kind.ids
           select Product.Of(start + border, kind.price, [new Border { id = border }]);
}
