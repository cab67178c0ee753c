using Stage.Windows;
using VL2.Accounts;
using VL2.Online;
using VL2.UI.Components;

namespace VL2.User;

public sealed partial class SettingsScreen
{
    protected override void BuildLayout(Ui ui)
    {
        var tabs = ui.Tabs().Tab("Settings|Device", new DeviceSettingsComponent(ui)).Tab("Settings|Battle", new BattleSettingsComponent(ui))
            .Tab("Keys|Title", new KeysComponent(ui));
        if (!hideOtherSettings) tabs.Tab("Account|Title", () => new AccountComponent(ui));
        if (ChosenServer.access != null && !hideOtherSettings) tabs.Tab("Password|Title", new PasswordComponent(ui));
        ui.Page("Settings|Title", tabs).Back(new BackButtonComponent());
    }
}
