namespace Server.People;

/// <summary>Copies of the day's cards.</summary>
internal sealed class CardShelf() : RisingShelf(1000)
{
    protected override IEnumerable<Product> GetProducts(Turn turn, int count)
        => from card in turn.person.cards
           where turn.person.today.cards.Contains(card.clientId)
           select Rise(turn, card.clientId, count, turn.economy.shop.cards.copyGold, card.CountNeeded(turn.economy),
               loot => loot.Add(new Copies { count = count, card = card.clientId }));
}
