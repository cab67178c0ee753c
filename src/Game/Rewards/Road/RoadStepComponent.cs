/*
 * Builds one column of the road: the first reward on top, the sign and goal below it, and further
 * rewards underneath. The strip takes these columns from a pool while it scrolls, so SetInfo has
 * to renew whatever differs between steps. The marker type is placed by the strip at the player's
 * position on the bar.
 */
using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;

namespace VL2.Rewards;

/// <summary>A step of a road, with its rewards and points.</summary>
internal sealed class RoadStepComponent : WindowComponent
{
    private const float SignSize = 24;

    private readonly RewardItemComponent reward;
    private readonly ButtonComponent sign = new() { kind = ButtonKind.Bare, padding = 0 };
    private readonly TextComponent goal = new() { role = TextRole.Small, textAlign = TextAlign.Center };
    private readonly ListComponent others;

    public RoadStepComponent(float rewardSize)
    {
        layout = LineLayout.Column(0);
        // Stays first in the column, because the strip centres its bar at half of rewardSize from
        // the top, the middle of this item.
        reward = Add(MakeReward());
        var foot = Add(new Group { layout = LineLayout.Row(2, Align.Center) });
        sign.box.minimum = default; // the usual minimum size of buttons is larger than this icon
        foot.Add(sign.Size(SignSize, SignSize).Align(Align.Center));
        foot.Add(goal);
        others = Add(new ListComponent { template = MakeReward });

        RewardItemComponent MakeReward() => new RewardItemComponent(rewardSize).MinHeight(rewardSize).Align(Align.Center);
    }

    /// <param name="isNext">Whether this is the next step that the player will reach.</param>
    public void SetInfo(RoadComponent.Step step, int reached, bool isNext)
    {
        goal.SetValue(step.goal);
        sign.SetIcon(step.sign);
        // A goal that is met exactly counts as reached: with 30 points, goal 30 keeps its colours
        // and 31 is grey.
        sign.icon.colorMode = step.goal > reached ? ColorMode.Grey : ColorMode.Normal;
        sign.active = !step.sign.isEmpty;
        // The story is requested only at a press, so a step needs one only if it has a sign;
        // otherwise the button is hidden.
        sign.SetCallback(() => Tips.Explain(sign, step.story!()));
        step.Show(reward, 0, reached, isNext);
        // Reward 0 has its own component, so item 0 of the list shows reward 1, and three rewards
        // fill two items.
        others.Fill<RewardItemComponent>(step.rewards.Length - 1, (item, index) => step.Show(item, index + 1, reached, isNext));
        others.active = step.rewards.Length > 1;
    }
}

/// <summary>A marker on the road with the player's points.</summary>
internal sealed class RoadPointsComponent : WindowComponent, ISurface
{
    /// <summary>
    /// The strip keeps half this width, 30, free at both ends and adds the whole to each step's
    /// minimum width, so it also affects how many steps fit.
    /// </summary>
    public const float Width = 60, Height = 32;

    private readonly TextComponent number = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };

    public RoadPointsComponent() => Add(number.Margin((4, 0)).Align(Align.Stretch, Align.Center));

    public Color ink => Theme.ink;
    public Color paleInk => Theme.paleInk;

    public void SetValue(int value) => number.SetValue(value);

    protected override void Draw(Painter painter)
    {
        painter.Fill(rect, Theme.parchment, Height / 2);
        painter.Stroke(rect, Theme.outline, Theme.line, Height / 2);
    }
}
