using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.Rewards;

public sealed partial class ForgottenRewardsScreen
{
    private const float Width = 760;

    private readonly ListComponent places = new() { template = () => new ForgottenPlaceComponent(), layout = new LineLayout(true, Theme.gap) };

    public ForgottenRewardsScreen() => supportOfflineModeToEnter = supportOfflineModeToExit = false; // only the server knows what is inside

    private ButtonComponent takeAll = null!;

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width, ui.Text("Forgotten|Title", TextRole.Heading), ui.Text("Forgotten|Text"), places,
            ui.Centered(takeAll = ui.NextButton("Season|TakeAll")));
        ui.Module(new BackgroundCloseable());
    }
}
