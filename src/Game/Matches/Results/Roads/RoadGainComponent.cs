using Stage.Drawing;
using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>A road on which a match has led the player on: its sign, a bar that fills, and what waits at the end.</summary>
internal abstract class RoadGainComponent : WindowComponent, ICountedUp
{
    protected const float PictureSize = 50;

    private const float Width = 244, BarHeight = 28;

    protected readonly ProgressComponent bar = new();
    protected readonly TextComponent caption = new() { role = GainComponent.captionRole, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private bool isTold;

    /// <param name="gained">What was gained. It is written over the bar.</param>
    /// <param name="end">What waits at the end; null for a road that only goes on.</param>
    protected RoadGainComponent(WindowComponent sign, int gained, WindowComponent? end)
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(sign.Size(PictureSize, PictureSize).Align(Align.Center));
        var words = Add(new Group { layout = LineLayout.Column(2) }.Grow().Align(Align.Center));
        words.Add(bar.Height(BarHeight));
        words.Add(caption);
        if (end != null) Add(end.Align(Align.Center));
        bar.label.SetValue(gained, "{0:+#;\u2212#}");
        this.Width(Width).Margin((6, 0)).Align(Align.Center);
    }

    public virtual GainLesson? lesson => null;

    /// <summary>Whether the player has come so far that nobody has to tell them what roads are.</summary>
    public bool isKnown { protected get; set; }

    /// <summary>Whether the player has come to the end of the road, where something waits.</summary>
    public bool isWalked => target >= 1;

    /// <summary>How full the bar becomes, from 0 to 1.</summary>
    protected abstract float target { get; }

    public void CountUp(bool isCounting)
    {
        if (isTold) return;
        if (isCounting && target > bar.value) bar.AnimateTo(target, End);
        else End();
    }

    /// <summary>Called when the bar is as full as it becomes.</summary>
    protected abstract void Arrive();

    private void End()
    {
        if (isTold) return;
        isTold = true;
        bar.SetValue(target);
        Arrive();
    }
}

/// <summary>Shows how far a match has led the player on the way to the next hero. Once all heroes are there, it leads to the next level.</summary>
internal sealed class LevelGainComponent : RoadGainComponent
{
    private readonly int before, after;
    private readonly NextHero? next;
    private readonly LevelComponent level;
    private readonly PortraitComponent? face;

    /// <param name="before">The experience that the player had before.</param>
    /// <param name="next">The hero for whom they were waiting at that time; null if all were there.</param>
    public LevelGainComponent(int before, int gained, NextHero? next)
        : this(before, gained, next, new(), next == null ? null : new PortraitComponent().Size(PictureSize, PictureSize)) { }

    private LevelGainComponent(int before, int gained, NextHero? next, LevelComponent level, PortraitComponent? face) : base(level, gained, face)
    {
        this.before = before;
        after = before + gained;
        this.next = next;
        this.level = level;
        this.face = face;
        purpose = () => ("Library|Level", "MainMenu|LevelText");
        caption.SetText(next == null ? "Gain|Experience" : "Gain|NextHero", next?.level);
        if (next != null) face!.SetHero(next.hero.GetLook());
        level.SetLevel(Levels.GetLevelFromExperience(before));
        bar.SetValue(NextHero.GetProgress(next, before));
    }

    public override GainLesson? lesson => isKnown ? null : new("Level", "icon/player-level", "Gain|LevelText");

    protected override float target => hasArrived ? 1 : NextHero.GetProgress(next, after);

    private bool hasLevel => Levels.GetLevelFromExperience(before) < Levels.GetLevelFromExperience(after);

    private bool hasArrived => next == null ? hasLevel : Levels.GetLevelFromExperience(after) >= next.level;

    protected override void Arrive()
    {
        if (!hasLevel) return;
        level.SetLevel(Levels.GetLevelFromExperience(after));
        level.Celebrate();
        if (next == null) bar.SetValue(NextHero.GetProgress(next, after));
        if (next == null || !hasArrived) return;
        face!.motion.Hop();
        caption.SetText("Gain|Joined");
    }
}

/// <summary>Shows how far a match has led the player's hero on the way to the next rank.</summary>
internal sealed class RankGainComponent : RoadGainComponent
{
    private readonly HeroTrophyRoad road;
    private readonly int rank, after;
    private readonly ImageComponent badge;

    /// <param name="rank">The next rank.</param>
    /// <param name="before">The points that the hero had before.</param>
    public RankGainComponent(ProfileHero hero, int rank, int before, int gained)
        : this(hero, rank, before, gained, new(), new ImageComponent { picture = $"rank/{rank}" }.Size(PictureSize, PictureSize)) { }

    private RankGainComponent(ProfileHero hero, int rank, int before, int gained, PortraitComponent face, ImageComponent badge)
        : base(face, gained, badge)
    {
        road = hero.trophyRoad;
        this.rank = rank;
        after = before + gained;
        this.badge = badge;
        face.SetHero(hero.skin!);
        caption.SetText("Gain|Rank", rank);
        bar.SetValue(road.GetProgress(rank, before));
    }

    public override GainLesson lesson => new("Rank", $"rank/{rank}", "Gain|RankText");

    protected override float target => road.GetProgress(rank, after);

    protected override void Arrive()
    {
        if (target < 1) return;
        badge.motion.Hop();
        caption.SetText("Hero|Rank", rank);
    }
}

/// <summary>Shows how near a match has led to the next reward. What is reached leaps out, and can be taken right here.</summary>
internal sealed class RewardGainComponent : RoadGainComponent
{
    private readonly IRewardRoad road;
    private readonly int after;
    private readonly RewardItemComponent reward;
    private RewardStep step;

    /// <param name="gained">The points that were gained. They can be more than what leads on.</param>
    /// <param name="before">The points before the match.</param>
    public RewardGainComponent(int gained, IRewardRoad road, RewardStep step, int before, int after)
        : this(gained, road, step, before, after, new RewardItemComponent(PictureSize)) { }

    private RewardGainComponent(int gained, IRewardRoad road, RewardStep step, int before, int after, RewardItemComponent reward)
        : base(new ImageComponent { picture = road.sign }, gained, reward)
    {
        (this.road, this.after, this.reward, this.step) = (road, after, reward, step);
        purpose = () => (road.title, "Gain|RoadText");
        reward.SetInfo(step.reward);
        bar.SetValue(step.GetProgress(before));
        Write(before);
    }

    /// <summary>Each kind of road introduces itself.</summary>
    public override GainLesson? lesson
        => isKnown ? null : new($"Road.{road.GetType().Name}", road.sign, Localization.Get("Gain|RoadLesson", Localization.Get(road.title)));

    public override bool takesPointer => true;

    /// <summary>What is ready can be taken wherever the player reads so.</summary>
    public override bool OnPointerDown(PointerEvent press) => press.button == 0 && reward.isReady;

    public override bool OnPointerClicked(PointerEvent click) => reward.isReady && reward.OnClick();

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

    /// <summary>Takes the reward. The way to the next one begins at once, and perhaps ends there.</summary>
    private void Take() => road.Take(reward, step, isTaken =>
    {
        if (!isTaken) return;
        reward.SetInfo(step.reward, RewardState.Taken);
        if (road.FindNext(after) is not { } next) return;
        step = next;
        bar.label.active = false; // what was gained has led to the reward that is taken
        reward.SetInfo(step.reward);
        bar.SetValue(0);
        bar.AnimateTo(target, Arrive);
    });

    /// <summary>Writes the points as the bar shows them: from the last reward to the next.</summary>
    private void Write(int points)
        => caption.SetValue(int.Max(0, points - step.from), TextComponent.Share, goal: step.to - step.from);
}
