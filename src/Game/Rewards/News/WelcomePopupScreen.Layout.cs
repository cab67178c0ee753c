using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

public sealed partial class WelcomePopupScreen
{
    private const float Width = 860;

    private ButtonComponent next = null!;

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width, ui.Text("Welcome|Title", TextRole.Heading), ui.Text("Welcome|Text"),
            ui.ScrollAcross(Days()), ui.Centered(next = ui.NextButton("Reveal|Take")));
    }

    private static ListComponent Days()
        => new ListComponent { template = () => new WelcomeDayComponent(), layout = new LineLayout(false, Theme.smallGap, Align.Center) }.Grow();
}
