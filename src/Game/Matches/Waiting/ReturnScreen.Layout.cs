using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.Matches;

public sealed partial class ReturnScreen
{
    private const float Width = 620;

    protected override void BuildLayout(Ui ui)
    {
        opponents = ui.Text();
        countdown = new() { role = TextRole.Strong };
        ui.Popup(Width, ui.Text("Return|Title", TextRole.Heading), opponents, countdown.Margin((0, 0, 0, Theme.smallGap)),
            ui.Centered(ui.Button("Return|GiveUp", default, Tag.Tag1), ui.NextButton("Return|GoBack", default, Tag.Tag2)));
        ui.Module(new BackgroundCloseable());
    }
}
