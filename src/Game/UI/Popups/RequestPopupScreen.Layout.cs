using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.UI.Popups;

public sealed partial class RequestPopupScreen
{
    private const float Width = 560;

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width, ui.Text(default, TextRole.Heading, Tag.Tag3), ui.Text(Tag.Tag4).Margin((0, 0, 0, Theme.smallGap)),
            ui.Centered(ui.Button(Tag.Tag6), ui.Button(Tag.Tag7)));
        ui.Module(new BackgroundCloseable());
    }
}
