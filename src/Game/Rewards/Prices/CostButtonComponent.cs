using KX.Content;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Rewards;

/// <summary>A button that says what a press costs. What that buys is a <see cref="Purchase{T}"/>.</summary>
public class CostButtonComponent : SingleClickButtonComponent
{
    private readonly CostComponent price = new();

    public CostButtonComponent() => Add(price.Align(Align.Center));

    public CostTO[] cost { get; private set; } = [];

    /// <summary>What is sold here. The player looks at it once more before they pay much for it. Null for what isn't sold, such as a level.</summary>
    public CargoTO[]? goods { get; set; }

    /// <summary>The name of what is sold, where it is no thing that anybody could show.</summary>
    public LocalizationKey what { get; set; }

    public override bool isPaid => cost.Length > 0;

    /// <param name="oldCost">The price before, if it is lower now.</param>
    public void SetInfo(CostTO[] cost, CostTO[]? oldCost = null)
    {
        this.cost = cost;
        price.SetInfo(cost, oldCost);
    }
}
