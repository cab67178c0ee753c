using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// What is sold once a day, or a few times. Some of it is something else each day, with another number: players who still look at yesterday's don't
/// get today's.
/// </summary>
internal sealed class DailyShelf() : Shelf(300, ShopPlace.Today)
{
    /// <summary>How many goods there can be, and after how many days the same numbers come again.</summary>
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
