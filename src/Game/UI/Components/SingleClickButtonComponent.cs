using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.UI.Components;

/// <summary>A button that ignores the second press of a double click, which could make the player pay twice or undo the first press.</summary>
/// <param name="clicks">Shared by buttons that replace each other; null for a button that stays in place.</param>
public class SingleClickButtonComponent(DoubleClick? clicks = null) : ButtonComponent
{
    private readonly DoubleClick clicks = clicks ?? new();

    public override bool OnClick() => clicks.IsSecond() || base.OnClick();
}

/// <summary>Distinguishes the second press of a double click from an intended press.</summary>
public sealed class DoubleClick
{
    private double last = double.NegativeInfinity;

    /// <summary>Whether this press is the second one of a double click. Must be called for each press.</summary>
    public bool IsSecond()
    {
        if (Frame.RealTime < last + Theme.reactionTime) return true;
        last = Frame.RealTime;
        return false;
    }
}
