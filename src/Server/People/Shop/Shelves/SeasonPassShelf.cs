using VL2.ServerApi;

namespace Server.People;

/// <summary>The season's pass, the same with some levels, and single levels.</summary>
internal sealed class SeasonPassShelf() : Shelf(400, ShopPlace.Passes)
{
    public override IEnumerable<Product> GetProducts(Turn turn)
    {
        var (store, hasPass) = (turn.economy.shop.store, turn.person.season.hasPass);
        yield return WithGift(Product.Of(start, store.pass, [new Pass()])) with { isSold = hasPass };
        yield return WithGift(Product.Of(start + 1, store.passWithLevels, [new Pass { levels = store.levelsWithPass }])) with
        {
            isSold = hasPass,
            levels = store.levelsWithPass,
        };
        yield return Product.Of(start + 2, store.passLevel, [new PassPoints { count = turn.economy.seasonPass.levelPoints }]) with { levels = 1 };
    }

    private static Product WithGift(Product pass) => pass with
    {
        Deliver = loot =>
        {
            pass.Deliver(loot);
            loot.turn.AddPassGift(loot);
        },
    };
}
