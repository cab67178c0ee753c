using VL2.ServerApi;

namespace Server.People;

/// <summary>One kind of things that are sold. To sell another, derive a class: it is found by itself, and the market shows what lies on it.</summary>
/// <param name="start">
/// Its products have the numbers from here on, up to the next shelf. They stay the same for ever: people's documents remember by them what was
/// bought.
/// </param>
/// <param name="place">Where it stands at the market. Nowhere if the record of its subject tells of its products, as events do.</param>
internal abstract class Shelf(int start, ShopPlace place = ShopPlace.None)
{
    /// <summary>All shelves, those with the highest numbers first.</summary>
    public static readonly Shelf[] all = [.. typeof(Shelf).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(Shelf)))
        .Select(type => (Shelf)Activator.CreateInstance(type)!)
        .OrderByDescending(shelf => shelf.start)];

    public ShopPlace place { get; } = place;

    protected int start { get; } = start;

    /// <summary>The shelf that has the product of that number, if there is any.</summary>
    public static Shelf? Find(long id) => Array.Find(all, shelf => id >= shelf.start);

    /// <summary>All that lies here for a person today, also what they can't buy any more.</summary>
    public abstract IEnumerable<Product> GetProducts(Turn turn);

    /// <summary>What players see of it, which can be more than they can buy now.</summary>
    public virtual IEnumerable<Product> GetShown(Turn turn) => GetProducts(turn);

    /// <param name="count">How many somebody wants. Most things are sold one by one.</param>
    public virtual Product? GetProduct(Turn turn, long id, int count) => GetProducts(turn).FirstOrDefault(product => product.id == id);
}
