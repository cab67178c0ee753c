using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Gallery;

internal sealed partial class SceneBar
{
    protected override void BuildLayout(Ui ui) => ui.Root(ui.Row(
        ui.Button(default, "icon/back", Tag.Tag1),
        ui.Button(default, "icon/left", Tag.Tag2),
        ui.Text(default, TextRole.Button).Align(Align.Center),
        ui.Button(default, "icon/arrow", Tag.Tag3))
        .Align(Align.Center, Align.End).Margin(Theme.gap));
}
