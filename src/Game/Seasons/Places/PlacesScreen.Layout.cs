using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.UI.Components;

namespace VL2.Seasons.Places;

public sealed partial class PlacesScreen
{
    private const float NarrowestColumn = 500;

    /// <summary>So far the banners hang out of the header, and the steps stand behind the sheet.</summary>
    private const float BannerOverlap = 22, StepOverlap = 10;

    private readonly LeaguesComponent leagues = new();
    private readonly BestPeopleComponent best = new();
    private readonly HeroViewComponent figure = new() { applyGrayscale = false };
    private readonly PlaceGainsComponent gains = new();
    private PlacesComponent places = null!;
    private Group stage = null!;

    /// <summary>In the header, and for windows where that has no room in the page.</summary>
    private HeroesContentComponent[] heroes = [];

    protected override void BuildLayout(Ui ui)
    {
        places = new PlacesComponent(leagueBoards[ownLeague]);
        heroes = [new(ShowHero), new(ShowHero)];
        stage = ui.Stack(best, figure);
        var people = new Group { layout = new LineLayout(true, -StepOverlap) };
        people.Add(stage.MinHeight(BestPeopleComponent.LeastHeight).Grow());
        people.Add(gains);
        ui.Page("Season|Places",
            leagues.Height(LeaguesItemComponent.Height).Margin((-Theme.screenMargin, -BannerOverlap, -Theme.screenMargin, 0)),
            heroes[1],
            ui.Columns(NarrowestColumn, people, places).Grow())
            .Back(new BackButtonComponent()).Corner(heroes[0].Align(Align.Center));
    }

    /// <summary>Where the board has no room beside them, it comes sooner without the figures.</summary>
    protected override void ArrangeParts()
    {
        var isWide = size.x >= 2 * NarrowestColumn + Theme.gap + 2 * Theme.screenMargin;
        (stage.active, heroes[0].active, heroes[1].active) = (isWide, isWide, !isWide);
        base.ArrangeParts();
    }
}
