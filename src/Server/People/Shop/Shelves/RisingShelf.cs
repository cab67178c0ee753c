namespace Server.People;

/// <summary>Things of which people buy several. Each costs as much more than the one before as the first one costs, until the next day.</summary>
internal abstract class RisingShelf(int start) : Shelf(start)
{
    public sealed override IEnumerable<Product> GetProducts(Turn turn) => GetProducts(turn, 1);

    public sealed override Product? GetProduct(Turn turn, long id, int count) => GetProducts(turn, count).FirstOrDefault(product => product.id == id);

    /// <param name="count">How many of each.</param>
    protected abstract IEnumerable<Product> GetProducts(Turn turn, int count);

    /// <param name="gold">For the first one.</param>
    /// <param name="needed">Nobody can buy more.</param>
    protected Product Rise(Turn turn, int clientId, int count, int gold, int needed, Action<Loot> deliver)
    {
        var id = start + clientId;
        var before = turn.person.today.bought.GetValueOrDefault(id);
        count = Math.Min(count, needed + 1);
        return new Product(id, clientId, [new Gold { count = gold * (before * count + count * (count + 1) / 2) }], deliver)
        {
            count = count,
            isSold = count > needed,
        };
    }
}
