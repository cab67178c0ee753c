using VL2.Features;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Shop;

/// <summary>Counts what is free in the shop.</summary>
public sealed class ShopTabCounter : ITabCounter
{
    public int Count => FeaturesManager.IsAvailable(FeatureId.Shop) ? ShopSection.all.Sum(section => section.GetProducts().Count(product => product.isFree)) : 0;

    /// <summary>It waits until it is taken.</summary>
    public void Reset() { }
}
