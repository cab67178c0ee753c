using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.Accounts;

public sealed partial class GDPRScreen
{
    private const float Width = 600;

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width, ui.Text("GDPR|Title", TextRole.Heading), ui.Text("GDPR|Text").Margin((0, 0, 0, Theme.smallGap)),
            ui.Centered(
                ui.Button("GDPR|No", tag: Tag.Tag1).MinWidth(Theme.buttonWidth), ui.Button("GDPR|Yes", tag: Tag.Tag2).MinWidth(Theme.buttonWidth)));
        ui.Module(new BackgroundCloseable());
    }
}
