using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class WaitingScreen
{
    private const float TipWidth = 640, SidesHeight = 300;

    protected override void BuildLayout(Ui ui)
    {
        ui.Root(new LandComponent(pictures));
        ui.Root(ui.Column(
            ui.Row(new BackButtonComponent { skipsNavigation = true }, ui.Text(default, TextRole.Title, Tag.Tag1).Grow()),
            ui.Stack(new ListComponent { template = () => new OpponentComponent(), layout = new LineLayout(false, Theme.gap, Align.Center) }
                .MaxHeight(SidesHeight)).Grow(),
            ui.Column(ui.Panel(ui.Text(Tag.Tag2)), ui.Progress()).MaxWidth(TipWidth).Align(Align.Center)).Margin(Theme.screenMargin));
    }
}
