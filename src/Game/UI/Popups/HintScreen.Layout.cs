using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Popups;

public sealed partial class HintScreen
{
    private const float Width = 520, PlaceFromTop = 130;

    protected override void BuildLayout(Ui ui)
    {
        var text = ui.Text(default, TextRole.Button);
        text.textAlign = TextAlign.Center;
        ui.Root(ui.Panel(PanelKind.Wood, text).Padding((Theme.panelPadding, Theme.gap)).MaxWidth(Width).Align(Align.Center, Align.Start)
            .Margin((0, PlaceFromTop, 0, 0)));
    }
}
