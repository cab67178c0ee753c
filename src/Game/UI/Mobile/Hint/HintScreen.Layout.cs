using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Mobile.Hint;

public sealed partial class HintScreen
{
    private const float Width = 520, PlaceFromTop = 130;

    protected override void BuildLayout(Ui ui)
        => ui.Root(ui.Panel(PanelKind.Wood, ui.Text(default, TextRole.Button)).Padding((Theme.panelPadding, Theme.gap)).MaxWidth(Width).Align(Align.Center, Align.Start).Margin((0, PlaceFromTop, 0, 0)));
}
