using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;

namespace VL2.Quests;

/// <summary>Says what a picture on the board asks for, and what that brings.</summary>
internal sealed class AwardTipComponent : WindowComponent
{
    private const float RewardSize = 56;

    public AwardTipComponent(QuestTask task)
    {
        layout = new LineLayout(true, Theme.smallGap);
        Add(new TextComponent { role = TextRole.Strong }).SetText(QuestsManager.GetInfo(task.quest.clientId)?.title ?? default);
        Add(new TextComponent()).SetQuest(task.quest, task.quest.progress);
        if (task.reward is { } reward && !task.quest.rewarded) Add(new RewardItemComponent(RewardSize) { skipsNavigation = true }.Align(Stage.Windows.Align.Start)).SetInfo(reward);
    }
}
