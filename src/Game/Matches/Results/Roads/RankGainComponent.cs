using Stage.Texts;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>How far a match has led the player's hero on the way to the next rank.</summary>
internal sealed class RankGainComponent : RoadGainComponent
{
    private readonly HeroTrophyRoad road;
    private readonly int rank, after;
    private readonly ImageComponent badge;

    /// <param name="rank">The next one.</param>
    /// <param name="before">The hero's points.</param>
    public RankGainComponent(ProfileHero hero, int rank, int before, int gained)
        : this(hero, rank, before, gained, new(), new ImageComponent { picture = $"rank/{rank}" }.Size(PictureSize, PictureSize)) { }

    private RankGainComponent(ProfileHero hero, int rank, int before, int gained, PortraitComponent face, ImageComponent badge)
        : base(face, gained, badge)
    {
        (road, this.rank, after, this.badge) = (hero.trophyRoad, rank, before + gained, badge);
        face.SetHero(hero.skin!);
        caption.SetText("Gain|Rank", rank);
        bar.SetValue(road.GetProgress(rank, before));
    }

    public override GainLesson lesson => new("Rank", $"rank/{rank}", Localization.Get("Gain|RankText"));

    protected override float target => road.GetProgress(rank, after);

    protected override void Arrive()
    {
        if (target < 1) return;
        badge.motion.Hop();
        caption.SetText("Hero|Rank", rank);
    }
}
