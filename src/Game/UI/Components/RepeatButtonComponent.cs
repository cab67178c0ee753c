using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Components;

/// <summary>Asks the server once more for what it hasn't answered.</summary>
public sealed class RepeatButtonComponent : ButtonComponent
{
    public RepeatButtonComponent()
    {
        SetText("Problem|TryAgain");
        SetIcon("icon/restart");
        this.MinWidth(Theme.buttonWidth);
    }
}
