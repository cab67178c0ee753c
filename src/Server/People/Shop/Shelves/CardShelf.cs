using VL2.ServerApi;

namespace Server.People;

/// <summary>Copies of the day's cards.</summary>
internal sealed class CardShelf() : RisingShelf(1000, MarketSection.Cards)
{
    protected override IEnumerable<Product> GetProducts(CallContext context, int count)
        => from card in context.person.cards
           where context.person.today.cards.Contains(card.clientId)
           select CreateProduct(context, card.clientId, context.economy.shop.cards.copyGold, card.CountNeeded(context.economy),
               new Copies { count = count, card = card.clientId });
}
