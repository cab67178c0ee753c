using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Matches.Replays;

public sealed partial class ReplaysScreen
{
    private const float MostWidth = 1100, NothingWidth = 600;

    /// <summary>Of the longest link to a match.</summary>
    private const int MostLetters = 40;

    protected override void BuildLayout(Ui ui)
    {
        const float row = ReplaysItemComponent.Height;
        var list = new ListViewComponent { template = () => new ReplaysItemComponent(), rowHeight = row, mostWanted = row };
        var nothing = ui.Text("Replay|None", TextRole.Heading, Tag.Tag1);
        nothing.textAlign = TextAlign.Center;
        ui.Page("Replay|Title", ui.Column(
            ui.Row(ui.InputField("Replay|Number", MostLetters).Grow().Align(Align.Center), ui.Button(default, "icon/search", Tag.Tag2)).MaxWidth(MostWidth),
            ui.Stack(
                list.MaxWidth(MostWidth).Margin((0, 0, 0, -Theme.screenMargin)), // it ends where the screen does
                nothing.MaxWidth(NothingWidth).Align(Align.Center)).Grow()))
        .Back(new BackButtonComponent());
    }
}
