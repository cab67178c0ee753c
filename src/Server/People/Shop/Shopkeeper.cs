using VL2.ServerApi;

namespace Server.People;

/// <summary>Chooses the copies and souls that a player can buy today, and sells all products.</summary>
internal static class Shopkeeper
{
    /// <summary>
    /// Chooses the cards and heroes whose copies and souls are on sale. The player's current hero and that hero's cards are preferred.
    /// </summary>
    public static void RestockMarket(this CallContext context)
    {
        var (person, shop) = (context.person, context.economy.shop.cards);
        var deck = person.heroes.Find(hero => hero.clientId == person.chosenHero)?.GetCards(context.server.records) ?? [];
        person.today.cards = context.Choose(shop.copies, FindCards(context), deck, person.today.cards);
        person.today.heroes = context.Choose(shop.souls, FindHeroes(context), [person.chosenHero], person.today.heroes);
    }

    /// <summary>Whether the market could offer copies or souls for other cards or heroes than now.</summary>
    public static bool CanRestock(this CallContext context)
        => FindCards(context).Except(context.person.today.cards).Any() || FindHeroes(context).Except(context.person.today.heroes).Any();

    /// <param name="count">How many copies or souls the player wants. Everything else is sold one by one.</param>
    /// <param name="others">The numbers of the other products that the player wants, if an offer gives several for one price.</param>
    public static DropItemResponseTO Buy(this CallContext context, long id, int count = 1, params long[] others)
    {
        if (Shelf.Find(id)?.feature is { } feature) context.RefuseIfClosed(feature);
        var product = Shelf.Find(id)?.GetProduct(context, id, Math.Max(1, count))
            ?? throw new RefusedException(ErrorCode.NOT_FOUND, "The shop doesn't sell this now", ErrorKey.NotForSale);
        if (!product.IsForSale(context)) throw new RefusedException(ErrorCode.ALREADY_HAVE, "The player has no use for this any more");
        var along = OfferShelf.FindOthers(context, product, others);
        context.Pay(product.price);
        var bought = context.person.today.bought;
        bought[id] = bought.GetValueOrDefault(id) + product.count;
        context.person.bought[product.place ?? Shelf.Find(id)!.place] = id;
        var grant = new RewardGrant(context);
        foreach (var part in (Product[])[product, .. along]) part.Deliver(grant);
        return grant.ToRecord();
    }

    private static int[] FindCards(CallContext context) => FindPoorest(context.person.cards.Where(card => card.CountNeeded(context.economy) > 0)
        .ToLookup(card => card.NeedsMore(context.economy), card => card.clientId));

    private static int[] FindHeroes(CallContext context) => FindPoorest(context.person.heroes.Where(hero => hero.CountNeeded(context.economy) > 0)
        .ToLookup(hero => hero.NeedsMore(context.economy), hero => hero.clientId));

    /// <summary>The cards or heroes that lack copies or souls for their next level, or all of them if none lacks any.</summary>
    private static int[] FindPoorest(ILookup<bool, int> needsMore) => [.. needsMore[true].Any() ? needsMore[true] : needsMore[false]];

    /// <param name="before">What is on sale already. It is chosen again only if there aren't enough others.</param>
    private static int[] Choose(this CallContext context, int count, int[] ids, int[] favourites, int[] before)
    {
        context.chance.Shuffle(ids);
        var others = ids.Except(before).ToArray();
        return [.. others.Intersect(favourites).Take((count + 1) / 2).Union(others).Union(ids).Take(count).Order()];
    }
}
