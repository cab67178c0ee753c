using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>A step of a road: what it brings, and how much it takes.</summary>
internal sealed class RoadStepComponent : WindowComponent
{
    public const float RewardSize = 60;

    private readonly RewardItemComponent reward = new(RewardSize);
    private readonly TextComponent goal = new() { role = TextRole.Small, textAlign = TextAlign.Center };

    public RoadStepComponent()
    {
        layout = new LineLayout(true, 0);
        Add(reward.MinHeight(RewardSize).Align(Stage.Windows.Align.Center));
        Add(goal);
    }

    public void SetInfo(RoadComponent.Step step, int reached)
    {
        goal.SetValue(step.goal);
        var state = step.isTaken ? RewardState.Taken : reached >= step.goal ? RewardState.Ready : RewardState.Far;
        if (step.reward != null) reward.SetInfo(step.reward, state, () => step.onTake(reward));
    }
}
