namespace Server.People;

/// <summary>Finds the most popular of several products, by what players have really bought.</summary>
internal static class Popularity
{
    /// <summary>With fewer buyers than this, a product isn't called popular.</summary>
    private const int MinBuyers = 3;

    /// <summary>Marks the product that was the latest purchase in its section for the most players. If several are equal, none is marked.</summary>
    public static IEnumerable<Product> MarkMostPopular(this IEnumerable<Product> products, CallContext context)
    {
        var all = products.Select(product => (product, buyers: context.server.leaderboards.CountBuyers(product.id))).ToArray();
        var max = all.Select(entry => entry.buyers).DefaultIfEmpty().Max();
        var isClear = all.Length > 1 && max >= MinBuyers && all.Count(entry => entry.buyers == max) == 1;
        return all.Select(entry => entry.product with { mostPopular = isClear && entry.buyers == max });
    }
}
