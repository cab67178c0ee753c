/*
 * Puts the title at the top and, by means of the spacers, the only button at the bottom right.
 */
using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.UI;

public sealed partial class StartScreen
{
    protected override void BuildLayout(Ui ui) => ui.Root(ui.Column(
        ui.Centered(ui.Text("Start|Title", TextRole.BigNumber)),
        ui.Spacer(),
        ui.Row(ui.Spacer(), ui.NextButton("Start|LookAround")))
        .Margin(Theme.screenMargin));
}
