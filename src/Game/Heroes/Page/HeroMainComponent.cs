using KX;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;

namespace VL2.Heroes;

/// <summary>The content of a hero's main page: the large hero on the left, and information about them on the right.</summary>
public sealed class HeroMainComponent : WindowComponent
{
    private const float SheetWidth = 470, MinSheetWidth = 350, SheetShare = 0.46f;

    /// <summary>Seconds of celebration before an offer may be shown.</summary>
    private const float Celebration = 1.6f;

    private readonly HeroStageComponent stage;
    private readonly PanelComponent panel = new() { layout = LineLayout.Column(Theme.gap), padding = Theme.gap + 4 };
    private readonly Group growth = new() { layout = LineLayout.Column(Theme.gap) };
    private readonly HeroLevelComponent level = new();
    private readonly HeroRatingComponent rating = new();
    private readonly HeroParametersComponent parameters = new();
    private readonly HeroUpgradeComponent upgrade;
    private readonly HeroRankParametersComponent bonuses = new();
    private readonly HeroJoinComponent join;
    private ProfileHero? hero;

    public HeroMainComponent(Pictures pictures)
    {
        layout = LineLayout.Row(Theme.gap);
        Add(stage = new HeroStageComponent(pictures)).Grow().Align(Align.Stretch, Align.Start);
        Add(panel.Align(Align.Stretch, Align.End));
        upgrade = new(stage.OpenRoad, OnUpgrade);
        panel.Add(growth);
        foreach (var part in new WindowComponent[] { level, rating.Align(Align.Start), parameters, upgrade }) growth.Add(part);
        panel.Add(join = new HeroJoinComponent(pictures, OnJoin));
        panel.Add(bonuses);
        this.Follow(() => Refresh(isAnimated: true), CallbackEventType.HeroesChanged, CallbackEventType.SkillCardsChanged,
            CallbackEventType.ResourcesChanged, CallbackEventType.BinDataChanged);
    }

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        Refresh(isAnimated: false);
    }

    public override Vector2 Measure(Vector2 available)
    {
        panel.Width(float.Clamp(available.x * SheetShare, MinSheetWidth, SheetWidth));
        stage.Height(float.NaN);
        return base.Measure(available);
    }

    /// <summary>Limits the hero's area to the visible height of the page, so that the whole hero can be seen without scrolling.</summary>
    protected override void ArrangeParts()
    {
        stage.Height(MathF.Min(size.y, FindInParents<ScrollComponent>()!.size.y - 2 * Theme.screenMargin));
        base.ArrangeParts();
    }

    /// <param name="isAnimated">Whether changes are animated.</param>
    private void Refresh(bool isAnimated)
    {
        if (hero == null) return;
        stage.SetInfo(hero, isAnimated);
        growth.active = hero.CanPlay();
        join.active = !hero.CanPlay();
        if (hero.CanPlay()) ShowGrowth(hero, isAnimated);
        else join.SetInfo(hero);
        bonuses.SetInfo(hero, isAnimated);
    }

    private void ShowGrowth(ProfileHero hero, bool isAnimated)
    {
        level.SetInfo(hero, isAnimated);
        rating.active = SocialUtils.player.knowsRating;
        rating.SetInfo(hero);
        parameters.SetInfo(hero, isAnimated);
        upgrade.SetInfo(hero);
    }

    /// <summary>Celebrates that the hero has reached a new level.</summary>
    internal void OnUpgrade()
    {
        Sound.Play("hero/level-up");
        stage.OnUpgrade();
        var points = hero!.item.GetUpgradeInfo(hero.level - 1)?.skillPoints ?? 0;
        if (SocialUtils.player.knowsTraining)
            CraftManager.ShowEffect(points, ResourceType.HeroSkillPoints, upgrade, customId: hero.heroId, target: stage.points);
        Coroutines.RunWaitSeconds(() =>
        {
            if (window == WindowSystem.Current) OffersManager.TryToShowOrActivateNextOffer(OffersTO.OfferTriggerMask.HeroLevelUp);
        }, Celebration, this);
    }

    private void OnJoin()
    {
        Sound.Play("reveal/hero");
        stage.OnUpgrade();
    }
}

/// <summary>A hero's level and rank, and the highest level that the rank allows.</summary>
internal sealed class HeroLevelComponent : WindowComponent
{
    private readonly TextComponent level = new() { role = TextRole.Heading, maxLines = 1 }, rank = new() { role = TextRole.Strong, maxLines = 1 };
    private readonly ImageComponent badge = new();
    private readonly ProgressComponent way = new();
    private readonly Group standing;

    public HeroLevelComponent()
    {
        layout = LineLayout.Column(4);
        var row = Add(new Group { layout = LineLayout.Row(Theme.gap) });
        row.Add(level.Grow());
        standing = row.Add(new Group { layout = LineLayout.Row(Theme.gap), purpose = () => (rank.text, "Hero|RankText") });
        standing.Add(badge.Size(Theme.iconSize, Theme.iconSize).Align(Align.Center));
        standing.Add(rank.Align(Align.Center));
        Add(way);
    }

    /// <param name="isAnimated">Whether the change of the level is animated.</param>
    public void SetInfo(ProfileHero hero, bool isAnimated)
    {
        level.SetValue(hero.level, "Hero|Level", isAnimated);
        rank.SetText("Hero|Rank", hero.rank);
        badge.picture = hero.info?.ranksInfo?.GetRankInfo(hero.rank)?.backIcon ?? default;
        standing.active = SocialUtils.player.knowsRanks;
        way.active = standing.active && hero.maxLevel > 0; // the maximum is 0 until the server has sent the levels
        var top = hero.item.GetMaxLevel(hero.rank);
        way.label.SetText(top < hero.maxLevel || hero.level < top ? "Hero|UpTo" : default, top);
        var progress = hero.level / (float)top;
        if (isAnimated) way.AnimateTo(progress);
        else way.SetValue(progress);
    }
}

/// <summary>
/// A button with a hero's rating, or with the number of finished matches during the hero's qualification. Each dot beside the rating stands for a
/// weekly league, and is white if the rating is high enough for it.
/// </summary>
internal sealed class HeroRatingComponent : ButtonComponent
{
    private const float SignSize = 28, DotSize = 22;

    private static readonly Color hollow = Color.black.WithAlpha(0.35f);

    private readonly ListComponent dots = new()
    {
        template = () => new ImageComponent { picture = "icon/dot" }.Size(DotSize, DotSize), layout = LineLayout.Row(0), active = false,
    };
    private ProfileHero hero = null!;

    public HeroRatingComponent()
    {
        kind = ButtonKind.Bare;
        padding = 0;
        box.minimum = new(0, SignSize);
        SetIcon("icon/cup");
        icon.Size(SignSize, SignSize);
        Add(dots.Align(Align.Center));
        SetCallback(() => Tips.Explain(this, new TipComponent(hero, FindNext())));
        purpose = () => ("Resource|Rating", dots.active ? "Hero|RatingText" : "Resource|RatingText");
    }

    /// <summary>The lowest rating of each weekly hero league. A hero earns a dot for each of these ratings that they reach.</summary>
    private static int[] starts
        => [.. (ServerTables.instance.heroLeagues.data.leaguesInfo ?? []).Select(group => group.eloFrom).Distinct().Order()];

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        label.role = hero.qualification == null ? TextRole.Badge : TextRole.Body;
        if (hero.qualification is { } first) SetText("Hero|FirstRated", first.count, first.max);
        else SetValue($"{hero.eloRating}");
        var all = hero.qualification == null ? starts : [];
        dots.Fill<ImageComponent>(all.Length, (dot, index) => dot.color = all[index] <= hero.eloRating ? Color.white : hollow);
        dots.active = all.Length > 0;
    }

    private int? FindNext() => starts.Cast<int?>().FirstOrDefault(start => start > hero.eloRating);

    private sealed class TipComponent : WindowComponent
    {
        public TipComponent(ProfileHero hero, int? next)
        {
            layout = LineLayout.Column(Theme.smallGap);
            var title = Add(new TextComponent { role = TextRole.Strong });
            if (hero.qualification is { } first) title.SetText("Hero|Qualification", first.max - first.count);
            else title.SetText("Season|Rating", hero.eloRating);
            Add(new RatingStakesComponent()).SetInfo(hero);
            if (!FeaturesManager.IsAvailable(FeatureId.HeroLeagues)) return;
            if (hero.qualification == null) Add(new TextComponent()).SetText(next == null ? "Hero|HighestLeague" : "Hero|HigherLeague", next);
            Add(new TextComponent()).SetText("Hero|WinsInRow", hero.heroLeague.data?.currentWinStreak ?? 0);
        }
    }
}
