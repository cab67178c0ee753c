using Stage.Texts;
using Stage.Sounds;
using Stage.Windows.Components;
using VL2.Rewards;

namespace VL2.Matches;

/// <summary>How near a match has led to the next reward. What is reached leaps out, and can be taken right here.</summary>
internal sealed class RewardGainComponent : RoadGainComponent
{
    private readonly IRewardRoad road;
    private readonly int after;
    private readonly RewardItemComponent reward;
    private RewardStep step;

    /// <param name="gained">Can be more than what leads on.</param>
    /// <param name="before">The points before the match.</param>
    public RewardGainComponent(int gained, IRewardRoad road, RewardStep step, int before, int after)
        : this(gained, road, step, before, after, new RewardItemComponent(PictureSize)) { }

    private RewardGainComponent(int gained, IRewardRoad road, RewardStep step, int before, int after, RewardItemComponent reward)
        : base(new ImageComponent { picture = road.sign }, gained, reward)
    {
        (this.road, this.after, this.reward, this.step) = (road, after, reward, step);
        reward.SetInfo(step.reward);
        bar.SetValue(step.GetProgress(before));
        Write(before);
    }

    protected override float target => step.GetProgress(after);

    protected override void Arrive()
    {
        Write(after);
        if (after < step.to) return;
        caption.SetText("Gain|Ready");
        reward.SetInfo(step.reward, RewardState.Ready, Take);
        reward.motion.Hop();
        Sound.Play("reward");
    }

    /// <summary>The way to the next reward begins at once, and perhaps ends there.</summary>
    private void Take() => road.Take(reward, step, isTaken =>
    {
        if (!isTaken) return;
        reward.SetInfo(step.reward, RewardState.Taken);
        if (road.FindNext(after) is not { } next) return;
        step = next;
        reward.SetInfo(step.reward);
        bar.SetValue(0);
        bar.AnimateTo(target, Arrive);
    });

    /// <summary>As the bar shows it: from the last reward to the next.</summary>
    private void Write(int points) => caption.SetValue($"{Localization.Write(int.Max(0, points - step.from))} / {Localization.Write(step.to - step.from)}");
}
