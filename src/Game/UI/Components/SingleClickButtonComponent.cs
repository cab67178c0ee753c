using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.UI.Components;

/// <summary>
/// A button that passes over the second press of a double click. Some people click everything twice, and the answer to the first click can be there
/// before the second: then they would pay twice, or take back what they have just said.
/// </summary>
public class SingleClickButtonComponent : ButtonComponent
{
    private double lastPress = double.NegativeInfinity;

    public override bool OnClick()
    {
        if (Frame.RealTime < lastPress + Theme.timeToSee) return true;
        lastPress = Frame.RealTime;
        return base.OnClick();
    }
}
