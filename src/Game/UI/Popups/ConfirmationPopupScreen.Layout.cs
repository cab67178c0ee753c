using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.UI.Popups;

public sealed partial class ConfirmationPopupScreen
{
    private const float Width = 560;

    private TextComponent header = null!, text = null!;
    private ButtonComponent cancel = null!, accept = null!;

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width,
        [
            header = ui.Text(default, TextRole.Heading), text = ui.Text().Margin((0, 0, 0, Theme.smallGap)),
            .. customContent == null ? [] : new[] { customContent },
            ui.Centered(cancel = ui.Button(), accept = ui.NextButton()),
        ]);
        ui.Module(new BackgroundCloseable());
    }
}
