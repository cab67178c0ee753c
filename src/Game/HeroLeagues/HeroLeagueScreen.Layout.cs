using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.Leaderboards;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.HeroLeagues;

public sealed partial class HeroLeagueScreen
{
    private const float MinColumnWidth = 400, MinFigureSize = 130;

    private readonly ListComponent faces = new()
    {
        template = () => new LeaguePortraitComponent(), layout = new GridLayout(LeaguePortraitComponent.Width, Theme.smallGap),
    };
    private readonly HeroViewComponent figure = new();
    private readonly LeagueGoalComponent goal = new();
    private LeaderboardComponent leaderboard = null!;
    private LoadingComponent loading = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        leaderboard = new LeaderboardComponent(PointsKind.ofHeroes, Visit);
        loading = new(ui.Panel(PanelKind.Wood, leaderboard.Grow()));
        var people = new Group { layout = LineLayout.Column(-12) }; // the negative gap makes the figure stand behind the panel
        people.Add(figure.MinHeight(MinFigureSize).Grow());
        people.Add(ui.Panel(faces));
        BuildPage(ui, "HeroLeague|Title", ui.Columns(MinColumnWidth, ui.Column(ui.Panel(goal), people.Grow()), loading), hasPortrait: false,
            hasChoice: false);
    }

    /// <summary>Hides the figure in a narrow window, where it would push the ranking down.</summary>
    protected override void ArrangeParts()
    {
        figure.active = size.x >= 2 * MinColumnWidth + Theme.gap + 2 * Theme.screenMargin;
        base.ArrangeParts();
    }
}

/// <summary>The portrait of a hero with their place in this week's ranking. A press shows the ranking.</summary>
internal sealed class LeaguePortraitComponent : WindowComponent
{
    public const float Width = 64;

    private const float PortraitSize = 60;

    private readonly HeroPortraitComponent portrait = new(PortraitSize);
    private readonly TextComponent place = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1 };

    public LeaguePortraitComponent()
    {
        layout = LineLayout.Column(0, Align.Center);
        Add(portrait.Align(Align.Center));
        Add(place);
    }

    public void SetInfo(ProfileHero hero, bool isChosen)
    {
        portrait.SetHero(hero.info!);
        portrait.isChosen = isChosen;
        if (hero.heroLeague.data is { } league)
            portrait.meaning = $"{Localization.Get(hero.info!.GetTitle())}\n{Localization.Get(ProfileHeroLeague.GetTitle(league.leagueId))}";
        if (hero.heroLeague.myPosition > 0) place.SetValue(hero.heroLeague.myPosition);
        else place.SetValue("\u2013");
    }

    public void SetCallback(Action choose) => portrait.SetCallback(choose);
}
