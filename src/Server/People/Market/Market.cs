using VL2.ServerApi;

namespace Server.People;

/// <summary>Sells all that a person can buy now.</summary>
internal static class Market
{
    /// <summary>Chooses the cards and heroes of the day among those that still need something.</summary>
    public static void Stock(this Turn turn)
    {
        var (person, shop) = (turn.person, turn.economy.shop.cards);
        person.today.cards = Choose(shop.copies, person.cards.Where(card => card.CountNeeded(turn.economy) > 0).Select(card => card.clientId));
        person.today.heroes = Choose(shop.souls, person.heroes.Where(hero => hero.CountNeeded(turn.economy) > 0).Select(hero => hero.clientId));

        int[] Choose(int count, IEnumerable<int> from)
        {
            var ids = from.ToArray();
            turn.chance.Shuffle(ids);
            return [.. ids.Take(count).Order()];
        }
    }

    /// <param name="count">How many copies or souls somebody wants. All else is sold one by one.</param>
    public static DropItemResponseTO Buy(this Turn turn, long id, int count = 1)
    {
        var good = new Goods(turn).GetAll(Math.Max(1, count)).FirstOrDefault(good => good.id == id)
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "The shop doesn't sell this now");
        if (good.isSold) throw new Refusal(ErrorCode.ALREADY_HAVE, "There is no use for it any more");
        turn.Pay(good.price);
        var bought = turn.person.today.bought;
        bought[id] = bought.GetValueOrDefault(id) + good.count;
        var loot = new Loot(turn);
        good.Deliver(loot);
        return loot.ToRecord();
    }
}
