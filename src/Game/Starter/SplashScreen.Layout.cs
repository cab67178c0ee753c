using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Starter;

public sealed partial class SplashScreen
{
    protected override void BuildLayout(Ui ui) => ui.Root(ui.Column(
        ui.Centered(ui.Text("Start|Title", TextRole.BigNumber)),
        ui.Spacer(),
        ui.Centered(caption = ui.Text("Start|Loading", TextRole.Title)),
        progress = ui.Progress())
        .Margin(Theme.screenMargin));
}
