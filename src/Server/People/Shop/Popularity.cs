namespace Server.People;

/// <summary>
/// Counts which of the things that always lie side by side most people buy. So nobody has to say it, or to believe it.
/// </summary>
internal static class Popularity
{
    /// <summary>Of fewer people than these nobody would say "most".</summary>
    private const int LeastBuyers = 3;

    /// <summary>Marks the product that more people have bought last than any other.</summary>
    public static IEnumerable<Product> MarkMostPopular(this IEnumerable<Product> products, Turn turn)
    {
        var all = products.Select(product => (product, buyers: turn.server.boards.CountBuyers(product.id))).ToArray();
        var most = all.Select(entry => entry.buyers).DefaultIfEmpty().Max();
        var isClear = all.Length > 1 && most >= LeastBuyers && all.Count(entry => entry.buyers == most) == 1;
        return all.Select(entry => entry.product with { mostPopular = isClear && entry.buyers == most });
    }
}
