using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A button that says what a press costs.</summary>
public sealed class CostButtonComponent : ButtonComponent
{
    private readonly CostComponent cost = new();

    public CostButtonComponent() => Add(cost.Align(Stage.Windows.Align.Center));

    /// <param name="oldCost">What it has cost before, if it is cheaper now.</param>
    public void SetInfo(CostTO[] cost, CostTO[]? oldCost = null) => this.cost.SetInfo(cost, oldCost);
}
