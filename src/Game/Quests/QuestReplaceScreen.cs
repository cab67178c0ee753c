using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Rewards;
using VL2.UI;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>Asks whether the player wants to replace a quest.</summary>
public sealed class QuestReplaceScreen : Container
{
    private const float Width = 560;

    private QuestTO quest = null!;
    private ButtonComponent keep = null!;
    private TextComponent free = null!;

    public void OnParametersPass(QuestTO quest) => this.quest = quest;

    public override void OnInit()
    {
        base.OnInit();
        Get<QuestRowComponent>()!.SetInfo(quest);
        keep.SetCallback(() => Hide());
        var (cost, left) = (QuestsManager.GetService().replaceCost, QuestsManager.GetService().freeReplaces);
        free.active = left > 0;
        free.SetText("Quests|FreeLeft", left);
        var replace = Get<CostButtonComponent>()!;
        replace.SetText(cost.Length == 0 ? "Quests|OtherForFree" : "Quests|Other");
        replace.SetInfo(cost);
        replace.SetCallback(() => QuestsManager.RequestReplaceQuest(replace, quest.id, isReplaced =>
        {
            if (isReplaced) Hide();
        }));
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width, ui.Text("Quests|OtherTitle", TextRole.Heading), ui.Panel(new QuestRowComponent()), ui.Text("Quests|OtherText"),
            free = ui.Text("Quests|FreeLeft", TextRole.Strong),
            ui.Centered(keep = ui.Button("Quests|Keep"), new CostButtonComponent().Align(Align.Center)));
        ui.Module(new BackgroundCloseable());
    }
}
