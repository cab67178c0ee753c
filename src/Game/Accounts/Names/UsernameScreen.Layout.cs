using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.Accounts;

public sealed partial class UsernameScreen
{
    private const int LongestName = 20;

    public UsernameScreen() => supportOfflineModeToEnter = supportOfflineModeToExit = false; // names are kept by the server

    protected override void BuildLayout(Ui ui)
    {
        var cancel = new BackButtonComponent { tag = Tag.Tag4 }.MinWidth(Theme.buttonWidth); // the back key cancels too
        cancel.SetIcon(default);
        cancel.SetText("Common|Cancel");
        var fault = ui.Text(Tag.Tag2);
        fault.color = Theme.badInk;
        ui.Popup(560, ui.Text("Name|Question", TextRole.Heading), ui.InputField(maxLength: LongestName), fault,
            ui.Centered(cancel, new CostButtonComponent { tag = Tag.Tag6, kind = ButtonKind.Next }.MinWidth(Theme.buttonWidth)));
    }
}
