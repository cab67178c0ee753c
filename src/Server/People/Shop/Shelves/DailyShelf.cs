using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Products that can be bought once or a few times a day. Some of them change daily and get new numbers. So players who still see yesterday's product
/// can't buy today's by mistake.
/// </summary>
internal sealed class DailyShelf() : Shelf(300, MarketSection.Today)
{
    /// <summary>The maximum number of products, and after how many days their numbers are used again.</summary>
    private const int MaxSlots = 20, Days = 5;

    public override IEnumerable<Product> GetProducts(CallContext context)
        => from slot in context.economy.shop.daily.Index()
           let day = context.person.today.number
           let rewards = slot.Item.rewards
           let id = start + slot.Index + (rewards.Length > 1 ? MaxSlots * (day % Days) : 0)
           let left = slot.Item.most - context.person.today.bought.GetValueOrDefault(id)
           select Product.Of(id, slot.Item.price, rewards[day % rewards.Length]) with
           {
               isUnavailable = left <= 0,
               left = slot.Item.most > 1 ? left : null,
               endDay = context.person.today.number + 1,
           };
}
