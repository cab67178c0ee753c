using VL2.Features;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Shop;

/// <summary>Counts what is free in the shop, and what the player hasn't seen there.</summary>
public sealed class ShopTabCounter : ITabCounter
{
    public int Count => FeaturesManager.IsAvailable(FeatureId.Shop)
        ? ShopSection.all.Sum(section => section.GetProducts().Count(product => product.isCounted)) : 0;

    /// <summary>Does nothing: what is free is counted until it is taken.</summary>
    public void Reset() { }
}
