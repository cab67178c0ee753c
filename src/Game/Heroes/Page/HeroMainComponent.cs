using KX;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;

namespace VL2.Heroes;

/// <summary>What the page of a hero shows: who they are, and beside them what the next level brings and takes.</summary>
public sealed class HeroMainComponent : WindowComponent
{
    private const float SheetWidth = 470, LeastSheetWidth = 350, SheetShare = 0.46f;

    /// <summary>Seconds of celebration in which nothing else catches the eye.</summary>
    private const float Celebration = 1.6f;

    private readonly HeroStageComponent stage;
    private readonly PanelComponent sheet = new() { layout = new LineLayout(true, Theme.gap), padding = Theme.gap + 4 };
    private readonly Group growth = new() { layout = new LineLayout(true, Theme.gap) };
    private readonly HeroLevelComponent level = new();
    private readonly HeroRatingComponent rating = new();
    private readonly HeroParametersComponent parameters = new();
    private readonly HeroUpgradeComponent upgrade;
    private readonly HeroRankParametersComponent bonuses = new();
    private readonly HeroJoinComponent join;
    private ProfileHero? hero;

    public HeroMainComponent(Pictures pictures)
    {
        layout = new LineLayout(false, Theme.gap);
        Add(stage = new HeroStageComponent(pictures)).Grow().Align(Align.Stretch, Align.Start);
        Add(sheet.Align(Align.Stretch, Align.End));
        upgrade = new(stage.OpenRoad, OnUpgrade);
        sheet.Add(growth);
        foreach (var part in new WindowComponent[] { level, rating.Align(Align.Start), parameters, upgrade, bonuses }) growth.Add(part);
        sheet.Add(join = new HeroJoinComponent(pictures, OnJoin));
        this.Follow(() => Refresh(isNews: true), CallbackEventType.HeroesChanged, CallbackEventType.SkillCardsChanged,
            CallbackEventType.ResourcesChanged, CallbackEventType.BinDataChanged);
    }

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        Refresh(isNews: false);
    }

    public override Vector2 Measure(Vector2 available)
    {
        sheet.Width(float.Clamp(available.x * SheetShare, LeastSheetWidth, SheetWidth));
        stage.Height(float.NaN);
        return base.Measure(available);
    }

    /// <summary>Keeps the hero in view where the sheet is higher than the page.</summary>
    protected override void ArrangeParts()
    {
        stage.Height(MathF.Min(size.y, FindUp<ScrollComponent>()!.size.y - 2 * Theme.screenMargin));
        base.ArrangeParts();
    }

    /// <param name="isNews">Whether the player sees the changes happen.</param>
    private void Refresh(bool isNews)
    {
        if (hero == null) return;
        stage.SetInfo(hero, isNews);
        (growth.active, join.active) = (hero.CanPlay(), !hero.CanPlay());
        if (hero.CanPlay()) ShowGrowth(hero, isNews);
        else join.SetInfo(hero);
    }

    private void ShowGrowth(ProfileHero hero, bool isNews)
    {
        level.SetInfo(hero, isNews);
        rating.SetInfo(hero);
        parameters.SetInfo(hero, isNews);
        upgrade.SetInfo(hero);
        bonuses.SetInfo(hero, isNews);
    }

    /// <summary>Celebrates that the hero has reached a level before the player's eyes.</summary>
    internal void OnUpgrade()
    {
        Sound.Play("hero/level-up");
        stage.OnUpgrade();
        var points = hero!.item.GetUpgradeInfo(hero.level - 1)?.skillPoints ?? 0;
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
