using VL2.Rewards;
using VL2.UI;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>Asks whether the player would rather have another quest.</summary>
public sealed partial class QuestReplaceScreen : Container
{
    private QuestTO quest = null!;

    public void OnParametersPass(QuestTO quest) => this.quest = quest;

    public override void OnInit()
    {
        base.OnInit();
        Get<QuestProgressComponent>()!.SetInfo(quest);
        keep.SetCallback(() => Hide());
        var cost = QuestsManager.GetService().replaceCost;
        var replace = Get<CostButtonComponent>()!;
        replace.SetText(cost.Length == 0 ? "Quests|OtherForFree" : "Quests|Other");
        replace.SetInfo(cost);
        replace.SetCallback(() => QuestsManager.Replace(replace, quest.id, isReplaced =>
        {
            if (isReplaced) Hide();
        }));
    }
}
