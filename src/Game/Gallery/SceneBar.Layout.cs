using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gallery;

internal sealed partial class SceneBar
{
    private ButtonComponent toList = null!, earlier = null!, later = null!;

    /// <summary>The bar lies in the corner where scenes have the least, and its buttons are always in the same places.</summary>
    protected override void BuildLayout(Ui ui) => ui.Root(ui.Row(
        toList = ui.Button(default, "icon/back"),
        earlier = ui.Button(default, "icon/left"),
        later = ui.Button(default, "icon/arrow"),
        ui.Text(default, TextRole.Button).Align(Align.Center))
        .Align(Align.Start, Align.End).Margin(Theme.gap));
}
