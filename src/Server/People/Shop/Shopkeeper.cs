using VL2.ServerApi;

namespace Server.People;

/// <summary>Chooses what the shop has for a person today, and sells it.</summary>
internal static class Shopkeeper
{
    /// <summary>Puts out copies and souls. Half of them are for the hero who fights now, with what they take along.</summary>
    public static void Stock(this Turn turn)
    {
        var (person, shop) = (turn.person, turn.economy.shop.cards);
        var deck = person.heroes.Find(hero => hero.clientId == person.chosenHero)?.GetCards(turn.server.records) ?? [];
        person.today.cards = turn.Choose(shop.copies, FindCards(turn), deck, person.today.cards);
        person.today.heroes = turn.Choose(shop.souls, FindHeroes(turn), [person.chosenHero], person.today.heroes);
    }

    /// <summary>Whether anything could be put out that doesn't lie there already.</summary>
    public static bool HasOthers(this Turn turn)
        => FindCards(turn).Except(turn.person.today.cards).Any() || FindHeroes(turn).Except(turn.person.today.heroes).Any();

    /// <param name="count">How many copies or souls somebody wants. All else is sold one by one.</param>
    /// <param name="others">What they choose beside it, where an offer has several things for one price.</param>
    public static DropItemResponseTO Buy(this Turn turn, long id, int count = 1, params long[] others)
    {
        var product = Shelf.Find(id)?.GetProduct(turn, id, Math.Max(1, count))
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "The shop doesn't sell this now", ErrorKey.NotForSale);
        if (!product.IsForSale(turn)) throw new Refusal(ErrorCode.ALREADY_HAVE, "There is no use for it any more");
        var along = OfferShelf.FindOthers(turn, product, others);
        turn.Pay(product.price);
        var bought = turn.person.today.bought;
        bought[id] = bought.GetValueOrDefault(id) + product.count;
        turn.person.bought[product.place ?? Shelf.Find(id)!.place] = id;
        var loot = new Loot(turn);
        foreach (var part in (Product[])[product, .. along]) part.Deliver(loot);
        return loot.ToRecord();
    }

    private static int[] FindCards(Turn turn) => FindPoorest(turn.person.cards.Where(card => card.CountNeeded(turn.economy) > 0)
        .ToLookup(card => card.NeedsMore(turn.economy), card => card.clientId));

    private static int[] FindHeroes(Turn turn) => FindPoorest(turn.person.heroes.Where(hero => hero.CountNeeded(turn.economy) > 0)
        .ToLookup(hero => hero.NeedsMore(turn.economy), hero => hero.clientId));

    /// <summary>Cards or heroes that lack something for their next level. The others come only when none of them does.</summary>
    private static int[] FindPoorest(ILookup<bool, int> needsMore) => [.. needsMore[true].Any() ? needsMore[true] : needsMore[false]];

    /// <param name="before">What lies there already. It comes again only when there aren't enough others.</param>
    private static int[] Choose(this Turn turn, int count, int[] ids, int[] favourites, int[] before)
    {
        turn.chance.Shuffle(ids);
        var others = ids.Except(before).ToArray();
        return [.. others.Intersect(favourites).Take((count + 1) / 2).Union(others).Union(ids).Take(count).Order()];
    }
}
