using Stage.Drawing;
using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;

namespace VL2.Matches;

/// <summary>How a match has changed the rating, and how near that is to the next reward. What is reached can be taken here.</summary>
internal sealed class TrophyRoadComponent : WindowComponent, ICountedUp
{
    private const float BarHeight = 26;

    private readonly int before, after;
    private readonly RewardItemComponent reward = new(GainComponent.PictureSize);
    private readonly ProgressComponent bar = new();
    private TrophyRoadStepRewards? step;
    private bool isTold;

    /// <param name="before">The rating.</param>
    public TrophyRoadComponent(int before, int change, TrophyRoadStepRewards step)
    {
        (this.before, after, this.step) = (before, before + change, step);
        layout = new LineLayout(true, 2, Stage.Windows.Align.Center);
        Add(reward.MinHeight(GainComponent.PictureSize).Align(Stage.Windows.Align.Center));
        Add(bar.Height(BarHeight)).label.role = TextRole.Badge;
        Add(new TextComponent { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 1, bestFit = true })
            .SetValue($"{Localization.Get("Gain|Rating")} {change:+#;\u2212#}");
        this.MinWidth(GainComponent.Width).MaxWidth(GainComponent.Width).Align(Stage.Windows.Align.Center);
        Show(step, before);
    }

    public void CountUp(bool isCounting)
    {
        if (isTold) return;
        if (isCounting && after > before) bar.AnimateTo(step!.GetProgress(after), End);
        else End();
    }

    private void End()
    {
        if (isTold) return;
        isTold = true;
        Offer(step!);
    }

    private void Offer(TrophyRoadStepRewards step)
    {
        Show(step, after);
        if (after < step.rating) return;
        reward.SetInfo(step.mainReward, RewardState.Ready, Take);
        reward.motion.Hop();
        Sound.Play("reward");
    }

    private void Take() => TrophyRoadManager.Take(reward, step!, isTaken =>
    {
        if (!isTaken) return;
        reward.SetInfo(step!.mainReward, RewardState.Taken);
        step = TrophyRoadManager.GetNextRewards(after, untaken: true);
        if (step != null) Offer(step);
    });

    private void Show(TrophyRoadStepRewards step, int rating)
    {
        reward.SetInfo(step.mainReward);
        bar.SetValue(step.GetProgress(rating));
        bar.label.SetValue($"{rating} / {step.rating}");
    }
}
