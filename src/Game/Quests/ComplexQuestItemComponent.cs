using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>A step of a chain: what it brings, and how much it takes.</summary>
internal sealed class ComplexQuestItemComponent : WindowComponent
{
    public const float RewardSize = 60;

    private readonly RewardItemComponent reward = new(RewardSize);
    private readonly TextComponent goal = new() { role = TextRole.Small, textAlign = TextAlign.Center };

    public ComplexQuestItemComponent()
    {
        layout = new LineLayout(true, 0);
        Add(reward.MinHeight(RewardSize).Align(Stage.Windows.Align.Center));
        Add(goal);
    }

    public void SetInfo(QuestTO step)
    {
        goal.SetValue(step.maxProgress);
        var state = step.rewarded ? RewardState.Taken : step.IsReady() ? RewardState.Ready : RewardState.Far;
        if (step.cargo != null) reward.SetInfo(step.cargo, state, () => QuestsManager.TakeQuest(reward, step.id));
    }
}
