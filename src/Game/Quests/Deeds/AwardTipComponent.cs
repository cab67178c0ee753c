using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;

namespace VL2.Quests;

/// <summary>Says what a task or a deed asks for, and what that brings.</summary>
internal sealed class AwardTipComponent : WindowComponent
{
    private const float RewardSize = 56;

    public AwardTipComponent(QuestTask task)
    {
        layout = new LineLayout(true, Theme.smallGap);
        Add(new TextComponent { role = TextRole.Strong }).SetText(QuestsManager.GetInfo(task.quest.clientId)?.title ?? default);
        Add(new TextComponent()).SetQuest(task.quest, task.quest.progress);
        if (task.quest.rewarded) return;
        var all = Add(new Group { layout = new LineLayout(false, Theme.smallGap) });
        foreach (var reward in task.rewards) all.Add(new RewardItemComponent(RewardSize) { skipsNavigation = true }).SetInfo(reward);
    }
}
