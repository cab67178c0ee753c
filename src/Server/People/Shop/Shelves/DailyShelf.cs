namespace Server.People;

/// <summary>What is sold once a day. Some of it is something else each day.</summary>
internal sealed class DailyShelf() : Shelf(300)
{
    public override IEnumerable<Product> GetProducts(Turn turn)
        => from slot in turn.economy.shop.daily.Index()
           where slot.Item.needs == null
           let id = start + slot.Index
           let reward = slot.Item.rewards[turn.person.today.number % slot.Item.rewards.Length]
           select Product.Of(id, slot.Index + 1, slot.Item.price, reward) with { isSold = turn.person.today.bought.ContainsKey(id) };
}
