using VL2.ServerApi;

namespace Server.People;

/// <summary>Skins for the player's heroes and their peoples. Skins from the pass of a season are sold here after that season.</summary>
internal sealed class SkinShelf() : Shelf(8000, MarketSection.Skins)
{
    private const int TypeRoom = 300, HeroRoom = 10;

    public override IEnumerable<Product> GetProducts(CallContext context)
    {
        foreach (var skin in context.economy.shop.skins.Concat(FindPast(context)))
            if (context.person.FindHero(skin.id) != null)
                yield return Product.Of(FindNumber(skin), context.economy.shop.store.skin, [skin]) with { hero = skin.id };
    }

    private long FindNumber(Skin skin) => start + (skin.of - GiftType.SkinHero) * TypeRoom + skin.id * HeroRoom + skin.look;

    private static IEnumerable<Skin> FindPast(CallContext context)
        => from look in SkinDefinition.GetAvailable(context)
           where look.season > 0
           select new Skin { id = look.owner, look = look.index };
}
