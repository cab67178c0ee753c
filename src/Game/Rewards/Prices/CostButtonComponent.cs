using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A button that says what a press costs. What that buys is a <see cref="Purchase{T}"/>.</summary>
public class CostButtonComponent : ButtonComponent
{
    /// <summary>
    /// Seconds in which a second press doesn't count. Some people click everything twice, and the answer to the first click can be there before the
    /// second.
    /// </summary>
    private const double DoubleClick = 0.3;

    private readonly CostComponent price = new();
    private double lastPress = double.NegativeInfinity;

    public CostButtonComponent() => Add(price.Align(Align.Center));

    public CostTO[] cost { get; private set; } = [];

    /// <summary>What is sold here. The player looks at it once more before they pay much for it. Null for what isn't sold, such as a level.</summary>
    public CargoTO[]? goods { get; set; }

    public override bool isPaid => cost.Length > 0;

    /// <param name="oldCost">The price before, if it is lower now.</param>
    public void SetInfo(CostTO[] cost, CostTO[]? oldCost = null)
    {
        this.cost = cost;
        price.SetInfo(cost, oldCost);
    }

    /// <summary>Passes over the second press of a double click, so that nobody pays twice by habit.</summary>
    public override bool OnClick()
    {
        if (Frame.UnscaledTime - lastPress < DoubleClick) return true;
        lastPress = Frame.UnscaledTime;
        return base.OnClick();
    }
}
