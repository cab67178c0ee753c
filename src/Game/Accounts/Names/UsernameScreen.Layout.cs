using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.Accounts;

public sealed partial class UsernameScreen
{
    private const int LongestName = 20;

    public UsernameScreen() => supportOfflineModeToEnter = supportOfflineModeToExit = false; // names are kept by the server

    protected override void BuildLayout(Ui ui)
    {
        fault = ui.Text();
        fault.color = Theme.badInk;
        var entry = ui.Text();
        entry.SetText("Name|Entry", ChosenServer.userName);
        entry.active = ChosenServer.access != null;
        ui.Popup(560, ui.Text("Name|Question", TextRole.Heading), field = ui.InputField(maxLength: LongestName), entry, fault,
            ui.Centered(BackButtonComponent.Cancel(), saveButton = new CostButtonComponent { kind = ButtonKind.Next }.MinWidth(Theme.buttonWidth)));
    }
}
