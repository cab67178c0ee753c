using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.MapEditor.Panels;

/// <summary>A row of buttons at the top of the map editor. Presses between the buttons don't reach the map.</summary>
internal sealed class EditorToolbarComponent : WindowComponent
{
    public EditorToolbarComponent(params WindowObject[] buttons)
    {
        layout = LineLayout.Row(Theme.gap);
        padding = (Theme.gap, Theme.gap, Theme.gap, Theme.smallGap);
        foreach (var button in buttons) Add(button);
    }

    public override bool takesPointer => true;

    public override bool OnPointerDown(PointerEvent press) => true;
}
