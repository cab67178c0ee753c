using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.UI.Components;

/// <summary>
/// A button that passes over the second press of a double click. Some people click everything twice, and the answer to the first click can be there
/// before the second: then they would pay twice, or take back what they have just said.
/// </summary>
/// <param name="clicks">Shared by buttons that take each other's place; none for a button that stays where it is.</param>
public class SingleClickButtonComponent(DoubleClick? clicks = null) : ButtonComponent
{
    private readonly DoubleClick clicks = clicks ?? new();

    public override bool OnClick() => clicks.IsSecond() || base.OnClick();
}

/// <summary>Tells the second press of a double click from one that is meant.</summary>
public sealed class DoubleClick
{
    private double last = double.NegativeInfinity;

    /// <summary>Asked at each press.</summary>
    public bool IsSecond()
    {
        if (Frame.RealTime < last + Theme.timeToSee) return true;
        last = Frame.RealTime;
        return false;
    }
}
