using Server.Economy;

namespace Server.People;

/// <summary>The goods that events sell. After the end of an event, players can still spend their tokens for some days.</summary>
internal sealed class EventGoodsShelf() : Shelf(10_000_000)
{
    /// <summary>How many goods one event can have.</summary>
    private const int MaxGoods = 100;

    public override IEnumerable<Product> GetProducts(CallContext context)
        => from occurrence in context.GetOpenEvents()
           from goods in occurrence.rules.goods.Index()
           select Make(context, occurrence, goods.Index);

    private Product Make(CallContext context, EventOccurrence occurrence, int index)
    {
        var (number, goods) = (occurrence.rules.number, occurrence.rules.goods[index]);
        var week = goods.weekly ? occurrence.GetWeek(context.person.today.number) : 0;
        var count = index + MaxGoods * week;
        var left = goods.most == 0 ? (int?)null : goods.most - (context.person.ReadProgress(occurrence).bought?.GetValueOrDefault(count) ?? 0);
        return new(start + number * MaxGoods + index, goods.price, Deliver)
        {
            eventNumber = number,
            reward = goods.reward,
            oldPrice = FindOldPrice(occurrence.rules, goods),
            tokens = goods.tokens,
            left = left,
            isUnavailable = left <= 0,
            endDay = goods.weekly ? occurrence.GetWeekAfter(week) : null,
        };

        void Deliver(RewardGrant grant)
        {
            context.PayTokens(number, goods.tokens);
            var bought = context.person.GetProgress(occurrence).bought ??= [];
            bought[count] = bought.GetValueOrDefault(count) + 1;
            grant.Add(goods.reward);
        }
    }

    /// <summary>
    /// What the same event points would cost at the highest price per point among the event's goods; null if these goods aren't cheaper.
    /// </summary>
    private static Price? FindOldPrice(Event rules, EventGoods goods)
    {
        var (points, gems) = (goods.reward.CountOf<EventPoints>(), goods.price.CountOf<Gems>());
        if (points == 0 || gems == 0) return null;
        var dearest = rules.goods.Where(other => other.reward.CountOf<EventPoints>() > 0)
            .Max(other => points * other.price.CountOf<Gems>() / other.reward.CountOf<EventPoints>());
        return dearest > gems ? [new Gems { count = dearest }] : null;
    }
}
