using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Matches;

/// <summary>How far a match has led the player's hero on the way to the next rank.</summary>
internal sealed class RankProgressComponent : WindowComponent, ICountedUp
{
    private const float BarHeight = 26;

    private readonly HeroTrophyRoad road;
    private readonly int rank, gained;
    private readonly ImageComponent badge = new();
    private readonly ProgressComponent bar = new();
    private readonly TextComponent caption = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };

    /// <param name="road">As it was before the match.</param>
    /// <param name="rank">The next one.</param>
    public RankProgressComponent(HeroTrophyRoad road, int rank, int gained)
    {
        (this.road, this.rank, this.gained) = (road, rank, gained);
        layout = new LineLayout(true, 2, Stage.Windows.Align.Center);
        badge.picture = $"rank/{rank}";
        Add(badge.Size(GainComponent.PictureSize, GainComponent.PictureSize).Align(Stage.Windows.Align.Center));
        Add(bar.Height(BarHeight)).label.role = TextRole.Badge;
        bar.label.SetValue(gained, "+{0}");
        bar.SetValue(road.GetProgress(rank, road.points));
        Add(caption).SetText("Gain|Rank", rank);
        this.MinWidth(GainComponent.Width).MaxWidth(GainComponent.Width).Align(Stage.Windows.Align.Center);
    }

    public GainLesson? lesson => new("Rank", $"rank/{rank}", Localization.Get("Gain|RankText"));

    public void CountUp(bool isCounting)
    {
        var progress = road.GetProgress(rank, road.points + gained);
        if (isCounting) bar.AnimateTo(progress, () => Celebrate(progress));
        else bar.SetValue(progress);
    }

    private void Celebrate(float progress)
    {
        if (progress < 1) return;
        badge.motion.Hop();
        caption.SetText("Hero|Rank", rank);
    }
}
