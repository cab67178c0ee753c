using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.UI.Debugging;

public sealed partial class MoveNextGui
{
    protected override void BuildLayout(Ui ui) => ui.Root(
        ui.Panel(ui.Checkbox("Debug|SkipAll"), ui.Button("Debug|MoveNext")).Align(Align.Start, Align.Start).Margin(Theme.gap));
}
