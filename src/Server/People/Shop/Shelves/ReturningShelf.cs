using VL2.ServerApi;

namespace Server.People;

/// <summary>What comes again some hours after the last one, and is free. Whoever doesn't want to wait pays for that, once a day for each.</summary>
internal sealed class ReturningShelf() : Shelf(900, ShopPlace.Today)
{
    public override IEnumerable<Product> GetProducts(Turn turn)
        => turn.economy.shop.returning.Index().Select(returning => Make(turn, start + returning.Index, returning.Item));

    private static Product Make(Turn turn, long id, Economy.Shop.Returning returning)
    {
        var person = turn.person;
        var readyAt = person.returningTaken.TryGetValue(id, out var taken) ? taken + returning.hours * Calendar.Hour : 0;
        var isEarly = readyAt > turn.now;
        return new(id, turn.GetWaitPrice(readyAt), Deliver)
        {
            reward = returning.reward, readyAt = readyAt, isGone = isEarly && person.today.hurried.Contains(id),
        };

        void Deliver(Loot loot)
        {
            if (isEarly) person.today.hurried.Add(id);
            person.returningTaken[id] = turn.now;
            loot.Add(returning.reward);
        }
    }
}
