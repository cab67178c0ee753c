/*
 * Builds the popup that asks about returning to a match. BuildLayout creates both texts before it
 * places them and keeps the two buttons in fields, which stay null until it has run.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.Matches;

public sealed partial class ReturnScreen
{
    private const float Width = 620;

    private ButtonComponent giveUp = null!, goBack = null!;

    protected override void BuildLayout(Ui ui)
    {
        opponents = ui.Text();
        countdown = new() { role = TextRole.Strong };
        ui.Popup(Width, ui.Text("Return|Title", TextRole.Heading), opponents, countdown.Margin((0, 0, 0, Theme.smallGap)),
            ui.Centered(giveUp = ui.Button("Return|GiveUp"), goBack = ui.NextButton("Return|GoBack")));
        ui.Module(new BackgroundCloseable());
    }
}
