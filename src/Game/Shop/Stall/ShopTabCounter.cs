using VL2.Features;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Shop;

/// <summary>Counts the products that cost the player nothing.</summary>
public sealed class ShopTabCounter : ITabCounter
{
    public int Count => products.Count(product => product.isReady);

    public bool HasNews => products.Any(product => product.isNew);

    private static IEnumerable<Product> products
        => FeaturesManager.IsAvailable(FeatureId.Shop) ? ShopSection.all.SelectMany(section => section.GetProducts()) : [];

    /// <summary>Does nothing, because opening the shop doesn't change which products are counted.</summary>
    public void Reset() { }
}
