using VL2.Features;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Shop;

/// <summary>Counts the products that the player should notice, such as free and new ones.</summary>
public sealed class ShopTabCounter : ITabCounter
{
    public int Count => FeaturesManager.IsAvailable(FeatureId.Shop)
        ? ShopSection.all.Sum(section => section.GetProducts().Count(product => product.isCounted)) : 0;

    /// <summary>Does nothing, because opening the shop doesn't change which products are counted.</summary>
    public void Reset() { }
}
