using VL2.ServerApi;

namespace Server.People;

/// <summary>Sells souls of the heroes that are chosen for the player each day.</summary>
internal sealed class SoulShelf() : RisingShelf(2000, MarketSection.Cards)
{
    protected override IEnumerable<Product> GetProducts(CallContext context, int count)
        => from hero in context.person.heroes
           where context.person.today.heroes.Contains(hero.clientId)
           select CreateProduct(context, hero.clientId, context.economy.shop.cards.soulGold, hero.CountNeeded(context.economy),
               new Souls { count = count, hero = hero.clientId });
}
