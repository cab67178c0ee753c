using VL2.ServerApi;

namespace Server.People;

/// <summary>Free products that return after some hours. Players can pay for skipping the wait, once a day for each.</summary>
internal sealed class ReturningShelf() : Shelf(900, ShopPlace.Today)
{
    public override IEnumerable<Product> GetProducts(Turn turn)
        => turn.economy.shop.returning.Index().Select(returning => Make(turn, start + returning.Index, returning.Item));

    /// <summary>Shortens a wait by as many hours as a player can skip for one gem.</summary>
    /// <returns>What the player gets, if the wait is over now; otherwise empty.</returns>
    public static DropItemResponseTO[] Hasten(Turn turn, long id)
    {
        var product = new ReturningShelf().GetProduct(turn, id, 1);
        if (product == null || product.readyAt <= turn.now) throw new Refusal(ErrorCode.NOT_AVAILABLE, "Nobody waits for this");
        var saved = turn.economy.shop.hoursPerGem * Calendar.Hour;
        turn.person.returningTaken[id] -= saved;
        return product.readyAt - saved <= turn.now ? [turn.Buy(id)] : [];
    }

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
