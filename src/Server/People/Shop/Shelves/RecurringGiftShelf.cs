using VL2.ServerApi;

namespace Server.People;

/// <summary>Free products that return after some hours. Players can pay for skipping the wait, once a day for each.</summary>
internal sealed class RecurringGiftShelf() : Shelf(900, MarketSection.Today)
{
    public override IEnumerable<Product> GetProducts(CallContext context)
        => context.economy.shop.returning.Index().Select(returning => Make(context, start + returning.Index, returning.Item));

    /// <summary>Shortens a wait by as many hours as a player can skip for one gem.</summary>
    /// <returns>What the player gets, if the wait is over now; otherwise empty.</returns>
    public static DropItemResponseTO[] Hasten(CallContext context, long id)
    {
        var product = new RecurringGiftShelf().GetProduct(context, id, 1);
        if (product == null || product.readyAt <= context.now) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "There is no wait to shorten");
        var saved = context.economy.shop.hoursPerGem * Calendar.Hour;
        context.person.returningTaken[id] -= saved;
        return product.readyAt - saved <= context.now ? [context.Buy(id)] : [];
    }

    private static Product Make(CallContext context, long id, Economy.Shop.RecurringGift recurringGift)
    {
        var person = context.person;
        var readyAt = person.returningTaken.TryGetValue(id, out var taken) ? taken + recurringGift.hours * Calendar.Hour : 0;
        var isEarly = readyAt > context.now;
        return new(id, context.GetWaitPrice(readyAt), Deliver)
        {
            reward = recurringGift.reward, readyAt = readyAt, isUnavailable = isEarly && person.today.hurried.Contains(id),
        };

        void Deliver(RewardGrant grant)
        {
            if (isEarly) person.today.hurried.Add(id);
            person.returningTaken[id] = context.now;
            grant.Add(recurringGift.reward);
        }
    }
}
