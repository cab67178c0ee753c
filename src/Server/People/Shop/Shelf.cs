namespace Server.People;

/// <summary>One kind of things that the shop sells. To sell another, derive a class: it is found by itself.</summary>
/// <param name="start">
/// Its products have the numbers from here on, up to the next shelf. They stay the same for ever: people's documents remember by them what was
/// bought.
/// </param>
internal abstract class Shelf(int start)
{
    /// <summary>The last one first.</summary>
    public static readonly Shelf[] all = [.. typeof(Shelf).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(Shelf)))
        .Select(type => (Shelf)Activator.CreateInstance(type)!)
        .OrderByDescending(shelf => shelf.start)];

    protected int start { get; } = start;

    /// <summary>The one that has the product of that number, if there is any.</summary>
    public static Shelf? Find(long id) => Array.Find(all, shelf => id >= shelf.start);

    /// <summary>All that lies here for a person today, also what they can't buy any more.</summary>
    public abstract IEnumerable<Product> GetProducts(Turn turn);

    /// <param name="count">How many somebody wants. Most things are sold one by one.</param>
    public virtual Product? GetProduct(Turn turn, long id, int count) => GetProducts(turn).FirstOrDefault(product => product.id == id);
}
