using KX.Engine;
using VL2.Features;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Shop;

/// <summary>Counts what is free in the shop, and what the player hasn't seen there.</summary>
public sealed class ShopTabCounter : ITabCounter
{
    /// <summary>Seconds between two looks. The menu asks whenever anything changes, and looking at all that is sold takes a moment.</summary>
    private const double Pause = 0.5;

    private double lastLook = double.NegativeInfinity;

    public int Count
    {
        get
        {
            if (Frame.RealTime < lastLook + Pause) return field;
            lastLook = Frame.RealTime;
            return field = FeaturesManager.IsAvailable(FeatureId.Shop)
                ? ShopSection.all.Sum(section => section.GetProducts().Count(product => product.isCounted)) : 0;
        }
    }

    /// <summary>Does nothing: what is free is counted until it is taken.</summary>
    public void Reset() { }
}
