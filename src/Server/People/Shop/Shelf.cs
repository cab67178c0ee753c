using VL2.ServerApi;

namespace Server.People;

/// <summary>A group of products. To sell something else, derive a class, which is found by reflection.</summary>
/// <param name="start">
/// The lowest number of its products. Their range ends where the next shelf begins. The numbers must never change, since players' documents contain
/// them.
/// </param>
/// <param name="place">
/// Its section of the market. <see cref="MarketSection.None"/> if clients get its products with another record, such as that of an event.
/// </param>
internal abstract class Shelf(int start, MarketSection place = MarketSection.None)
{
    /// <summary>All shelves, those with the highest numbers first.</summary>
    public static readonly Shelf[] all = [.. typeof(Shelf).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(Shelf)))
        .Select(type => (Shelf)Activator.CreateInstance(type)!)
        .OrderByDescending(shelf => shelf.start)];

    public MarketSection place { get; } = place;

    /// <summary>
    /// The feature at which players buy here; null if another page sells the same products. If the owner of the server has closed the feature for
    /// good, nobody can buy them.
    /// </summary>
    public virtual FeatureId? feature => place == MarketSection.None ? null : FeatureId.Shop;

    protected int start { get; } = start;

    /// <summary>The shelf to whose range this number belongs; null if it is below all ranges.</summary>
    public static Shelf? Find(long id) => Array.Find(all, shelf => id >= shelf.start);

    /// <summary>The products for a player today. They can include some that the player can't buy any more.</summary>
    public abstract IEnumerable<Product> GetProducts(CallContext context);

    /// <summary>The products that players see, which can be more than those of <see cref="GetProducts"/>.</summary>
    public virtual IEnumerable<Product> GetShown(CallContext context) => GetProducts(context);

    /// <param name="count">How many the player wants. Most products are sold one by one.</param>
    public virtual Product? GetProduct(CallContext context, long id, int count) => GetProducts(context).FirstOrDefault(product => product.id == id);
}
