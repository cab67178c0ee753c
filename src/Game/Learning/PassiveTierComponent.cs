using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;

namespace VL2.Learning;

/// <summary>One part of the player's own tree in its landscape, with the reward at its upper end.</summary>
internal sealed class PassiveTierComponent : WindowComponent
{
    private const float RewardSize = 84;

    private readonly RewardItemComponent reward = new(RewardSize);
    private readonly TextComponent title = new() { role = TextRole.Title, maxLines = 1, bestFit = true };

    public PassiveTierComponent()
    {
        layout = new LineLayout(true, 0);
        var head = Add(new Group().Padding((Theme.gap, Theme.gap, Theme.gap, 0)));
        head.Add(title.Align(Stage.Windows.Align.Start, Stage.Windows.Align.Start));
        head.Add(reward.Align(Stage.Windows.Align.Center));
        board = Add(new PassiveSkillGraphComponent().Grow());
    }

    public PassiveSkillGraphComponent board { get; }

    public PassiveSkillTier? tier { get; private set; }

    public void SetInfo(PassiveSkillTier tier)
    {
        this.tier = tier;
        title.SetText(tier.title);
        board.SetGraph(tier);
        reward.active = tier.reward != null;
        if (tier.reward == null) return;
        var state = tier.isRewardTaken ? RewardState.Taken : tier.isRewardReady ? RewardState.Ready : RewardState.Far;
        reward.SetInfo(tier.reward, state, () => tier.TakeReward(reward));
    }
}
