using KX.Content;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Rewards;

/// <summary>A button that shows a price. The purchase itself is made by <see cref="Purchase{T}"/>.</summary>
public class CostButtonComponent : SingleClickButtonComponent
{
    private readonly CostComponent price = new();

    public CostButtonComponent() => Add(price.Align(Align.Center));

    public CostTO[] cost { get; private set; } = [];

    /// <summary>The goods that the player sees before confirming the purchase; null if it never needs a confirmation.</summary>
    public CargoTO[]? goods { get; set; }

    /// <summary>The name of what is sold, if it can't be shown as a reward.</summary>
    public LocalizationKey what { get; set; }

    public override bool isPaid => cost.Length > 0;

    /// <param name="oldCost">The usual price, if it is higher.</param>
    public void SetInfo(CostTO[] cost, CostTO[]? oldCost = null)
    {
        this.cost = cost;
        price.SetInfo(cost, oldCost);
    }
}
