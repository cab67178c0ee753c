using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.MapEditor.Boards;

/// <summary>Buttons side by side over the land. What is pressed between them doesn't reach it.</summary>
internal sealed class BarComponent : WindowComponent
{
    public BarComponent(params WindowObject[] buttons)
    {
        layout = LineLayout.Row(Theme.gap);
        padding = (Theme.gap, Theme.gap, Theme.gap, Theme.smallGap);
        foreach (var button in buttons) Add(button);
    }

    public override bool takesPointer => true;

    public override bool OnPointerDown(PointerEvent press) => true;
}
