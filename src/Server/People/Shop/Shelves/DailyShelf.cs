using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// What is sold once a day. Some of it is something else each day, with another number: players who still look at yesterday's don't get today's.
/// </summary>
internal sealed class DailyShelf() : Shelf(300, ShopPlace.Today)
{
    private const int MostSlots = 20;

    public override IEnumerable<Product> GetProducts(Turn turn)
        => from slot in turn.economy.shop.daily.Index()
           let choice = turn.person.today.number % slot.Item.rewards.Length
           let id = start + slot.Index + MostSlots * choice
           select Product.Of(id, slot.Item.price, slot.Item.rewards[choice]) with
           {
               isGone = turn.person.today.bought.ContainsKey(id),
               endDay = turn.person.today.number + 1,
           };
}
