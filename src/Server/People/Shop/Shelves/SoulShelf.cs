namespace Server.People;

/// <summary>Souls of the day's heroes.</summary>
internal sealed class SoulShelf() : RisingShelf(2000)
{
    protected override IEnumerable<Product> GetProducts(Turn turn, int count)
        => from hero in turn.person.heroes
           where turn.person.today.heroes.Contains(hero.clientId)
           select Rise(turn, hero.clientId, count, turn.economy.shop.cards.soulGold, hero.CountNeeded(turn.economy),
               loot => loot.Add(new Souls { count = count, hero = hero.clientId }));
}
