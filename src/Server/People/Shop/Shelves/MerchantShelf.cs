using VL2.ServerApi;

namespace Server.People;

/// <summary>The products at the merchant's cart, as long as he is there.</summary>
internal sealed class MerchantShelf() : Shelf(2500, MarketSection.Merchant)
{
    private const int Border = 0, Card = 1, Bargains = 2, Artifact = 50;

    public override IEnumerable<Product> GetProducts(CallContext context)
    {
        var (visit, rules) = (context.person.merchant, context.economy.merchant);
        if (visit.number == 0 || visit.number != rules.FindVisit(context.person.today.number)) yield break;
        if (visit.border > 0)
            yield return Offer(Product.Of(start + Border, rules.border, [new Border { id = visit.border }]));
        var hasCard = context.person.cards.Exists(card => card.clientId == visit.card); // a second card is only a copy, which is worth less
        if (visit.card > 0) yield return Offer(Product.Of(start + Card, rules.card, [new Card { id = visit.card }]) with { isUnavailable = hasCard });
        if (visit.artifact > 0) yield return Offer(Product.Of(start + Artifact, rules.artifact, [new Artifact { id = visit.artifact }]));
        foreach (var (index, id) in visit.bargains.Index())
            if (Find(id)?.GetProduct(context, id, 1) is { } known)
                yield return Offer(Lower(known, rules.percentOff) with { id = start + Bargains + index });

        Product Offer(Product product) => product with
        {
            place = place,
            endDay = rules.GetEnd(visit.number),
            isUnavailable = product.isUnavailable || visit.bought.Contains(product.id),
            Deliver = grant =>
            {
                visit.bought.Add(product.id);
                product.Deliver(grant);
            },
        };
    }

    private static Product Lower(Product known, int percent) => known with
    {
        price = [new Gold { count = Lower(known.price.CountOf<Gold>(), percent) }, new Gems { count = Lower(known.price.CountOf<Gems>(), percent) }],
        oldPrice = known.price,
    };

    private static int Lower(int count, int percent) => (int)((count * (100L - percent) + 99) / 100);
}
