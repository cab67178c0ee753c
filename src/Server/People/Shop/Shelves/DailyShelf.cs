using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Products that can be bought once a day, or a few times. Some of them change daily, and with them their numbers, so that players who still look at
/// yesterday's don't get today's.
/// </summary>
internal sealed class DailyShelf() : Shelf(300, ShopPlace.Today)
{
    /// <summary>The maximum number of products, and after how many days their numbers are used again.</summary>
    private const int MostSlots = 20, Days = 5;

    public override IEnumerable<Product> GetProducts(Turn turn)
        => from slot in turn.economy.shop.daily.Index()
           let day = turn.person.today.number
           let rewards = slot.Item.rewards
           let id = start + slot.Index + (rewards.Length > 1 ? MostSlots * (day % Days) : 0)
           let left = slot.Item.most - turn.person.today.bought.GetValueOrDefault(id)
           select Product.Of(id, slot.Item.price, rewards[day % rewards.Length]) with
           {
               isGone = left <= 0,
               left = slot.Item.most > 1 ? left : null,
               endDay = turn.person.today.number + 1,
           };
}
