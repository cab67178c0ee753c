using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Starter;

public sealed partial class SplashScreen
{
    protected override void BuildLayout(Ui ui) => ui.Root(ui.Stack(
        ui.Text("Start|Title", TextRole.Logo).Align(Align.Center),
        ui.Column(
            ui.Centered(caption = ui.Text("Start|Loading", TextRole.Title)),
            progress = ui.Progress()).Align(Align.Stretch, Align.End))
        .Margin(Theme.screenMargin));
}
