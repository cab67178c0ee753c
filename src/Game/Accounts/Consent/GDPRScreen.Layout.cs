using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.UI.Popups;

namespace VL2.Accounts;

public sealed partial class GDPRScreen
{
    private const float Width = 600;

    private ButtonComponent no = null!, yes = null!;

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width, ui.Text("GDPR|Title", TextRole.Heading), ui.Text("GDPR|Text"),
            new WebLinkComponent("GDPR|More", "Links|PRIVACY").Align(Align.Center),
            ui.Centered(
                no = ui.Button("GDPR|No").MinWidth(Theme.buttonWidth), yes = ui.Button("GDPR|Yes").MinWidth(Theme.buttonWidth))
                .Margin((0, Theme.smallGap, 0, 0)));
        ui.Module(new BackgroundCloseable());
    }
}
