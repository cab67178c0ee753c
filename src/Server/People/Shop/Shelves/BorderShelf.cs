using VL2.ServerApi;

namespace Server.People;

/// <summary>Borders for portraits.</summary>
internal sealed class BorderShelf() : Shelf(700, ShopPlace.Borders)
{
    public override IEnumerable<Product> GetProducts(Turn turn)
        => from kind in turn.economy.shop.borders
           from border in kind.ids
           select Product.Of(start + border, kind.price, [new Border { id = border }]);
}
