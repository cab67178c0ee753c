using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Rewards;

namespace VL2.Quests;

public sealed partial class QuestReplaceScreen
{
    private const float Width = 560;

    private ButtonComponent keep = null!;

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width, ui.Text("Quests|OtherTitle", TextRole.Heading), ui.Panel(new QuestProgressComponent()), ui.Text("Quests|OtherText"),
            ui.Centered(keep = ui.Button("Quests|Keep"), new CostButtonComponent().Align(Align.Center)));
        ui.Module(new BackgroundCloseable());
    }
}
