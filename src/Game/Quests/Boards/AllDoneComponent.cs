using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Quests;

/// <summary>For somebody who has done all that the day has asked for: there is more at once, for a price.</summary>
internal sealed class AllDoneComponent : WindowComponent
{
    private readonly CostButtonComponent more = new();

    public AllDoneComponent()
    {
        layout = new LineLayout(true, Theme.gap);
        Add(new TextComponent { role = TextRole.Body }).SetText("Quests|AllDone");
        Add(more.Align(Align.Center)).SetText("Quests|More");
        more.SetCallback(() => QuestsManager.RerollAllQuests(more));
    }

    public void UpdateInfo()
    {
        var quests = QuestsManager.GetSeasonQuestsBySlots(QuestSlot.DAILY);
        active = quests.Length > 0 && Array.TrueForAll(quests, quest => quest.rewarded);
        more.SetInfo(QuestsManager.GetService().rerollCost);
    }
}
