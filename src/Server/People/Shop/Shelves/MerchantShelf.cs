using Server.Economy;

namespace Server.People;

/// <summary>What lies on the merchant's cart for somebody, as long as he is there.</summary>
internal sealed class MerchantShelf() : Shelf(2500)
{
    private const int Border = 0, Card = 1, Bargains = 2;

    public override IEnumerable<Product> GetProducts(Turn turn)
    {
        var (visit, rules) = (turn.person.merchant, turn.economy.merchant);
        if (visit.number == 0 || visit.number != rules.FindVisit(turn.person.today.number)) yield break;
        if (visit.border > 0)
            yield return Offer(Product.Of(start + Border, visit.border, rules.border, [new Border { id = visit.border }]), turn.HasBorder(visit.border));
        if (visit.card > 0)
            yield return Offer(Product.Of(start + Card, visit.card, rules.card, [new Card { id = visit.card }]), turn.person.cards.Exists(card => card.clientId == visit.card));
        foreach (var (index, id) in visit.bargains.Index())
            if (Find(id)?.GetProduct(turn, id, 1) is { } product)
                yield return Offer(product with { id = start + Bargains + index, price = Lower(product.price, rules.percentOff), oldPrice = product.price }, product.isSold);

        Product Offer(Product product, bool isOwned) => product with
        {
            isSold = isOwned || visit.bought.Contains(product.id),
            Deliver = loot =>
            {
                visit.bought.Add(product.id);
                product.Deliver(loot);
            },
        };
    }

    private static Price Lower(Price price, int percent)
        => [new Gold { count = Lower(price.CountOf<Gold>(), percent) }, new Gems { count = Lower(price.CountOf<Gems>(), percent) }];

    private static int Lower(int count, int percent) => (count * (100 - percent) + 99) / 100;
}
