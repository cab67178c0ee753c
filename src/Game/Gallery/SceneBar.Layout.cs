using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Gallery;

internal sealed partial class SceneBar
{
    /// <summary>In the corner where scenes have the least, and its buttons always in the same places.</summary>
    protected override void BuildLayout(Ui ui) => ui.Root(ui.Row(
        ui.Button(default, "icon/back", Tag.Tag1),
        ui.Button(default, "icon/left", Tag.Tag2),
        ui.Button(default, "icon/arrow", Tag.Tag3),
        ui.Text(default, TextRole.Button).Align(Align.Center))
        .Align(Align.Start, Align.End).Margin(Theme.gap));
}
