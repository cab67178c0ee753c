using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>Shows the progress that a match has brought: an icon, a bar that fills, and the reward at the end of the bar.</summary>
internal abstract class RoadGainComponent : WindowComponent, ICountedUp
{
    protected const float PictureSize = 50;

    private const float Width = 244, BarHeight = 28;

    protected readonly ProgressComponent bar = new();
    protected readonly TextComponent caption = new() { role = GainComponent.captionRole, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly Group way = new() { layout = LineLayout.Column(2) };
    private bool hasEnded;

    /// <param name="end">The reward at the end of the bar; null if there is none.</param>
    protected RoadGainComponent(WindowComponent sign, WindowComponent? end)
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(sign.Size(PictureSize, PictureSize).Align(Align.Center));
        Add(way.Grow().Align(Align.Center));
        way.Add(bar.Height(BarHeight));
        way.Add(caption);
        if (end != null) Add(end.Align(Align.Center));
        this.Width(Width).Margin((6, 0)).Align(Align.Center);
    }

    public virtual GainLesson? lesson => null;

    /// <summary>Whether the bar becomes full, so that the reward is reached.</summary>
    public bool isFull => target >= 1;

    /// <summary>The final value of the bar, from 0 to 1.</summary>
    protected abstract float target { get; }

    public void CountUp(bool isCounting)
    {
        if (hasEnded) return;
        if (isCounting && target > bar.value) bar.AnimateTo(target, End);
        else End();
    }

    /// <summary>Shows the gained points on the bar.</summary>
    protected void WriteGained(int points) => bar.label.SetValue(points, "{0:+#}");

    /// <summary>Called when the bar has reached its final value.</summary>
    protected abstract void OnFilled();

    /// <summary>Replaces the bar and its caption.</summary>
    protected void ReplaceBar(WindowComponent part)
    {
        foreach (var old in way.Children.OfType<WindowComponent>().ToArray()) way.RemovePart(old);
        way.AddPart(part).motion.Appear();
    }

    private void End()
    {
        if (hasEnded) return;
        hasEnded = true;
        bar.SetValue(target);
        OnFilled();
    }
}

/// <summary>Shows the progress towards the next hero, or towards the player's next level if no other hero will join.</summary>
internal sealed class LevelGainComponent : RoadGainComponent
{
    private readonly int before, after;
    private readonly NextHero? next;
    private readonly LevelComponent level;
    private readonly PortraitComponent? portrait;

    /// <param name="before">The player's experience before the match.</param>
    /// <param name="next">The hero who was next to join the player before the match; null if there was none.</param>
    public LevelGainComponent(int before, int gained, NextHero? next)
        : this(before, gained, next, new(), next == null ? null : new PortraitComponent().Size(PictureSize, PictureSize)) { }

    private LevelGainComponent(int before, int gained, NextHero? next, LevelComponent level, PortraitComponent? portrait) : base(level, portrait)
    {
        this.before = before;
        after = before + gained;
        this.next = next;
        this.level = level;
        this.portrait = portrait;
        purpose = () => ("Library|Level", "MainMenu|LevelText");
        caption.SetText(next == null ? "Gain|Experience" : "Gain|NextHero", next?.level);
        if (next != null) portrait!.SetHero(next.hero.GetLook());
        level.SetLevel(ExperienceLevels.GetLevelFromExperience(before));
        bar.SetValue(NextHero.GetProgress(next, before));
        WriteGained(gained);
    }

    public override GainLesson lesson => new("Level", "icon/player-level", "Gain|LevelText");

    protected override float target => isReached ? 1 : NextHero.GetProgress(next, after);

    private bool hasLevel => ExperienceLevels.GetLevelFromExperience(before) < ExperienceLevels.GetLevelFromExperience(after);

    private bool isReached => next == null ? hasLevel : ExperienceLevels.GetLevelFromExperience(after) >= next.level;

    protected override void OnFilled()
    {
        if (!hasLevel) return;
        level.SetLevel(ExperienceLevels.GetLevelFromExperience(after));
        level.Celebrate();
        if (next == null) bar.SetValue(NextHero.GetProgress(next, after));
        if (next == null || !isReached) return;
        portrait!.motion.Hop();
        caption.SetText("Gain|Joined");
    }
}

/// <summary>Shows the progress of the player's hero towards the next rank.</summary>
internal sealed class RankGainComponent : RoadGainComponent
{
    private readonly HeroTrophyRoad road;
    private readonly int rank, after;
    private readonly ImageComponent badge;

    /// <param name="rank">The next rank.</param>
    /// <param name="before">The hero's points before the match.</param>
    public RankGainComponent(ProfileHero hero, int rank, int before, int gained)
        : this(hero, rank, before, gained, new(), new ImageComponent { picture = $"rank/{rank}" }.Size(PictureSize, PictureSize)) { }

    private RankGainComponent(ProfileHero hero, int rank, int before, int gained, PortraitComponent portrait, ImageComponent badge)
        : base(portrait, badge)
    {
        road = hero.trophyRoad;
        this.rank = rank;
        after = before + gained;
        this.badge = badge;
        portrait.SetHero(hero.skin!);
        caption.SetText("Gain|Rank", rank);
        bar.SetValue(road.GetProgress(rank, before));
        WriteGained(gained);
    }

    public override GainLesson lesson => new("Rank", $"rank/{rank}", "Gain|RankText");

    protected override float target => road.GetProgress(rank, after);

    protected override void OnFilled()
    {
        if (target < 1) return;
        badge.motion.Hop();
        caption.SetText("Hero|Rank", rank);
    }
}
