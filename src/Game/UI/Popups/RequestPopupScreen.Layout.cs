/*
 * Lays out a popup with a heading, a text and two centred buttons, and keeps each component in a
 * field while the tree is built, so that it can be filled later.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.UI.Popups;

public sealed partial class RequestPopupScreen
{
    private const float Width = 560;

    private TextComponent header = null!, content = null!;
    private ButtonComponent first = null!, second = null!;

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width, header = ui.Text(default, TextRole.Heading), content = ui.Text().Margin((0, 0, 0, Theme.smallGap)),
            ui.Centered(first = ui.Button(), second = ui.Button()));
        ui.Module(new BackgroundCloseable());
    }
}
