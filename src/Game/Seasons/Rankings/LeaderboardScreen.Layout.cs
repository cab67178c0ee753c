using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.Profiles;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Seasons.Rankings;

public sealed partial class LeaderboardScreen
{
    /// <summary>The minimum widths of the ranking and of the panel beside it.</summary>
    private const float MinBoardWidth = 555, MinSideWidth = 400;

    /// <summary>How far the banners extend into the margin below the header, and how far the podium overlaps the panel below it.</summary>
    private const float BannerOverlap = 22, StepOverlap = 10;

    private readonly PlayerVillage village = new();
    private readonly LeaguesComponent leagues = new();
    private readonly LeaderboardPodiumComponent podium = new();
    private readonly HeroViewComponent figure = new() { applyGrayscale = false };
    private readonly LeaderboardRewardsComponent rewards = new();
    private SeasonLeaderboardComponent ranking = null!;
    private Group stage = null!, beside = null!, columns = null!;

    /// <summary>Two rows of heroes: one in the header, and one for windows in which the header is too narrow.</summary>
    private HeroesContentComponent[] heroes = [];

    protected override void BuildLayout(UiBuilder ui)
    {
        ranking = new SeasonLeaderboardComponent(leagueLeaderboards[ownLeague]);
        heroes = [new(ShowHero), new(ShowHero)];
        stage = ui.Stack(podium, figure);
        beside = new Group { layout = LineLayout.Column(-StepOverlap) };
        beside.Add(stage.MinHeight(LeaderboardPodiumComponent.MinHeight).Grow());
        beside.Add(rewards);
        columns = ui.Stack(beside, ranking.MinWidth(MinBoardWidth).Grow());
        ui.Page("Season|Places",
            leagues.Height(LeaguesItemComponent.Height).Margin((-Theme.screenMargin, -BannerOverlap, -Theme.screenMargin, 0)),
            heroes[1],
            columns.Grow())
            .Land(village).Back(new BackButtonComponent()).Corner(heroes[0].Align(Align.Center));
    }

    /// <summary>In a narrow window, puts the ranking below the rewards and hides the podium.</summary>
    protected override void ArrangeParts()
    {
        var isWide = size.x >= MinSideWidth + Theme.gap + MinBoardWidth + 2 * Theme.screenMargin;
        columns.layout = new LineLayout(isColumn: !isWide, Theme.gap);
        beside.Grow(isWide ? 1 : 0);
        stage.active = heroes[0].active = isWide;
        heroes[1].active = !isWide;
        base.ArrangeParts();
    }
}

/// <summary>All heroes in a row. A press on a hero shows the ranking for this hero.</summary>
internal sealed class HeroesContentComponent : WindowComponent
{
    private const float PortraitSize = 60;

    private readonly HeroPortraitComponent[] portraits;

    /// <param name="onHeroChanged">Called with the id of the pressed hero.</param>
    public HeroesContentComponent(Action<int> onHeroChanged)
    {
        layout = new FlowLayout(Theme.smallGap);
        portraits = [.. HeroSortOrder.GetAll().Select(hero =>
        {
            var portrait = Add(new HeroPortraitComponent(PortraitSize));
            portrait.SetHero(hero);
            portrait.SetGrowth(SocialUtils.player.GetHeroItem(hero.clientId)?.eloRating ?? 0, canGrow: false);
            portrait.SetCallback(() => onHeroChanged(hero.clientId));
            return portrait;
        })];
    }

    /// <param name="heroId">The id of the selected hero; 0 for none.</param>
    public void Select(int heroId)
    {
        foreach (var portrait in portraits) portrait.isChosen = portrait.hero.clientId == heroId;
    }
}
