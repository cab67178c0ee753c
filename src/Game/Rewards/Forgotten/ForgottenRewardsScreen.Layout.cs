using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.Rewards;

public sealed partial class ForgottenRewardsScreen
{
    private const float Width = 620, RewardSize = 120;

    public ForgottenRewardsScreen() => supportOfflineModeToEnter = supportOfflineModeToExit = false; // only the server knows what is inside

    protected override void BuildLayout(Ui ui)
    {
        var rewards = ui.List(() => new RewardItemComponent(RewardSize, hasCaption: true));
        rewards.layout = new LineLayout(false, Theme.gap, Align.Center);
        ui.Popup(Width, ui.Text("Forgotten|Title", TextRole.Heading), ui.Text("Forgotten|Text"), rewards,
            ui.Centered(ui.NextButton("Forgotten|Open", default, Tag.Tag1)));
        ui.Module(new BackgroundCloseable());
    }
}
