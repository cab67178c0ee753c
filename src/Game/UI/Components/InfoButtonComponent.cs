using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Components;

/// <summary>A small info icon that explains rules when pressed. It doesn't make its row higher.</summary>
public sealed class InfoButtonComponent : ButtonComponent
{
    private const float SignSize = 32;

    public InfoButtonComponent()
    {
        (kind, padding, meaning) = (ButtonKind.Bare, 0, "Sign|Rules");
        SetIcon("icon/info");
        this.Size(SignSize, SignSize).Margin((0, -Theme.gap)).Align(Align.Center);
    }

    /// <param name="rules">The text of the tooltip.</param>
    public InfoButtonComponent(LocalizationKey rules) : this() => SetCallback(() => Tips.Explain(this, rules));
}
