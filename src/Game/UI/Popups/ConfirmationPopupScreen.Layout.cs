using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.UI.Popups;

public sealed partial class ConfirmationPopupScreen
{
    private const float Width = 560;

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width,
        [
            ui.Text(default, TextRole.Heading, Tag.Tag1), ui.Text(Tag.Tag2).Margin((0, 0, 0, Theme.smallGap)),
            .. customContent == null ? [] : new[] { customContent },
            ui.Centered(ui.Button(Tag.Tag3), ui.NextButton(tag: Tag.Tag4)),
        ]);
        ui.Module(new BackgroundCloseable());
    }
}
