using Stage.Drawing;
using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>Shows the progress towards the next reward of a reward track. A reward that is reached can be taken here.</summary>
internal sealed class RewardRoadGainComponent : RoadGainComponent
{
    private const float ButtonHeight = 40;

    private readonly IRewardRoad road;
    private readonly int before, after;
    private readonly RewardItemComponent reward;
    private RewardStep step;

    /// <param name="before">The points before the match.</param>
    public RewardRoadGainComponent(IRewardRoad road, RewardStep step, int before, int after)
        : this(road, step, before, after, new RewardItemComponent(PictureSize)) { }

    private RewardRoadGainComponent(IRewardRoad road, RewardStep step, int before, int after, RewardItemComponent reward)
        : base(new ImageComponent { picture = road.sign }, reward)
    {
        (this.road, this.before, this.after, this.reward, this.step) = (road, before, after, reward, step);
        purpose = () => (road.title, "Gain|RoadText");
        caption.SetText(road.title);
        reward.SetInfo(step.reward);
        bar.SetValue(step.GetProgress(before));
        Write(before);
    }

    /// <summary>The explanation of this type of reward track. Each type has its own.</summary>
    public override GainLesson lesson
        => new($"Road.{road.GetType().Name}", road.sign, Localization.Get("Gain|RoadLesson", Localization.Get(road.title)));

    protected override float target => step.GetProgress(after);

    protected override void OnFilled()
    {
        Write(after, $" (+{after - before})");
        if (after < step.to) return;
        Offer();
        reward.motion.Hop();
        Sound.Play("reward");
    }

    private void Offer()
    {
        reward.SetInfo(step.reward, RewardState.Ready, Take);
        var take = new ButtonComponent { isGift = true, padding = (Theme.smallGap, 0, Theme.smallGap, ButtonSurface.Lip) };
        take.SetColor(Theme.good);
        take.SetText("Gain|Ready");
        (take.label.maxLines, take.label.bestFit) = (1, true);
        take.SetCallback(Take);
        var named = new Group { layout = LineLayout.Column(0) };
        named.Add(new TextComponent { role = GainComponent.captionRole, textAlign = TextAlign.Center, maxLines = 1, bestFit = true })
            .SetText(road.title);
        named.Add(take.Height(ButtonHeight));
        ReplaceBar(named);
    }

    /// <summary>Takes the reward. If the player has enough points for the next reward as well, it is offered at once.</summary>
    private void Take() => road.Take(reward, step, isTaken =>
    {
        if (!isTaken) return;
        reward.SetInfo(step.reward, RewardState.Taken);
        ReplaceBar(new ClaimedRewardComponent(step.reward));
        if (road.FindNext(after) is not { } next || after < next.to) return;
        step = next;
        Offer();
    });

    /// <summary>Shows the points like the bar does: from the previous reward to the next one.</summary>
    private void Write(int points, string gained = "")
        => bar.label.SetValue(int.Max(0, points - step.from), TextComponent.Share + gained, goal: step.to - step.from);
}

/// <summary>The amount and the name of a reward that was taken.</summary>
internal sealed class ClaimedRewardComponent : WindowComponent
{
    public ClaimedRewardComponent(CargoTO taken)
    {
        var resource = GameResourcesManager.Get(taken);
        layout = LineLayout.Column(0);
        if (CraftManager.IsGiftHasAmount((GiftType)taken.type) && !resource.isOne)
            Add(new TextComponent { role = TextRole.Strong, textAlign = TextAlign.Center }).SetValue(resource.value, "{0:+#,0}");
        Add(new TextComponent { role = GainComponent.captionRole, textAlign = TextAlign.Center, maxLines = 1, bestFit = true })
            .SetText(resource.GetTitle);
    }
}
