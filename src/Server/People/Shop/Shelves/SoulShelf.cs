using VL2.ServerApi;

namespace Server.People;

/// <summary>Sells souls of the heroes that are chosen for the player each day.</summary>
internal sealed class SoulShelf() : RisingShelf(2000, ShopPlace.Cards)
{
    protected override IEnumerable<Product> GetProducts(Turn turn, int count)
        => from hero in turn.person.heroes
           where turn.person.today.heroes.Contains(hero.clientId)
           select Rise(turn, hero.clientId, turn.economy.shop.cards.soulGold, hero.CountNeeded(turn.economy),
               new Souls { count = count, hero = hero.clientId });
}
