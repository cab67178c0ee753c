using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Events.Contests;

/// <summary>A small sign that tells on a press how a contest goes. It doesn't make its line any higher.</summary>
internal sealed class ContestInfoComponent : ButtonComponent
{
    private const float SignSize = 32;

    public ContestInfoComponent()
    {
        (kind, padding, meaning) = (ButtonKind.Bare, 0, "Event|ContestRules");
        SetIcon("icon/info");
        this.Size(SignSize, SignSize).Margin((0, -Theme.gap)).Align(Align.Center);
    }
}
