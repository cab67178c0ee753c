using VL2.ServerApi;

namespace Server.People;

/// <summary>Copies of the day's cards.</summary>
internal sealed class CardShelf() : RisingShelf(1000, ShopPlace.Cards)
{
    protected override IEnumerable<Product> GetProducts(Turn turn, int count)
        => from card in turn.person.cards
           where turn.person.today.cards.Contains(card.clientId)
           select Rise(turn, card.clientId, turn.economy.shop.cards.copyGold, card.CountNeeded(turn.economy),
               new Copies { count = count, card = card.clientId });
}
