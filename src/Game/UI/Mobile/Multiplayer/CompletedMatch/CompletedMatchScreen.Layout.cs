using Stage.Windows;

namespace VL2.UI.Mobile.Multiplayer.CompletedMatch;

public sealed partial class CompletedMatchScreen
{
    protected override void BuildLayout(Ui ui)
        => ui.Popup(500, ui.Text(default, TextRole.Heading, Tag.Tag1), ui.Centered(ui.Button("Menu|ToMaps", tag: Tag.Tag3), ui.NextButton("Match|Again", tag: Tag.Tag4)));
}
