using VL2.ServerApi;

namespace Server.People;

/// <summary>Products whose price rises with each piece that the player has bought on the same day.</summary>
internal abstract class RisingShelf(int start, MarketSection place) : Shelf(start, place)
{
    public sealed override IEnumerable<Product> GetProducts(CallContext context) => GetProducts(context, 1);

    public sealed override Product? GetProduct(CallContext context, long id, int count)
        => GetProducts(context, count).FirstOrDefault(product => product.id == id);

    /// <param name="count">How many pieces the player wants.</param>
    protected abstract IEnumerable<Product> GetProducts(CallContext context, int count);

    /// <param name="number">The number of the card or of the hero.</param>
    /// <param name="gold">The price of the first piece each day.</param>
    /// <param name="needed">How many the player can still use. Nobody can buy more.</param>
    /// <param name="item">The copies or souls, as many as the player wants.</param>
    protected Product CreateProduct(CallContext context, int number, int gold, int needed, Belonging item)
    {
        var id = start + number;
        var count = Math.Min(item.count, needed + 1);
        var next = RisingPrice.Next(gold, context.person.today.bought.GetValueOrDefault(id));
        return Product.Of(id, [new Gold { count = RisingPrice.Sum(next, gold, count) }], [item]) with
        {
            count = count,
            rise = gold,
            endDay = context.person.today.number + 1,
        };
    }
}
