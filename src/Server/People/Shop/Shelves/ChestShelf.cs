using VL2.ServerApi;

namespace Server.People;

internal sealed class ChestShelf() : Shelf(200, ShopPlace.Chests)
{
    public override IEnumerable<Product> GetProducts(Turn turn)
        => from chest in turn.economy.chests.all
           where chest.gems > 0 && chest.needs == null
           select Product.Of(start + (int)chest.kind, [new Gems { count = chest.gems }], [new Chest { kind = chest.kind }]);
}
