using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Rewards;

namespace VL2.Quests;

public sealed partial class QuestReplaceScreen
{
    private const float Width = 560;

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width, ui.Text("Quests|OtherTitle", TextRole.Heading), ui.Panel(new QuestProgressComponent()), ui.Text("Quests|OtherText"),
            ui.Centered(ui.Button("Quests|Keep", tag: Tag.Tag1), new CostButtonComponent().Align(Align.Center)));
        ui.Module(new BackgroundCloseable());
    }
}
