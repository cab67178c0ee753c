using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Leaderboards;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.HeroLeagues;

/// <summary>The results of the weekly hero leagues, with the place and reward of each hero.</summary>
public sealed class LeagueResultsScreen : Container
{
    /// <summary>The name that servers already have in their statistics.</summary>
    protected override string analyticsName => "LeagueWeekScreen";

    private const float SheetWidth = 640;

    private ProfileHero[] heroes = [];

    protected override bool alwaysEnds => true;

    /// <param name="heroes">The heroes who have taken part.</param>
    public void OnParametersPass(ProfileHero[] heroes)
        => this.heroes = [.. heroes.OrderBy(hero => hero.heroLeague.data!.previousLeagueInfo!.position)];

    protected override void BuildLayout(UiBuilder ui)
    {
        var title = ui.Text("HeroLeague|WeekTitle", TextRole.Title);
        title.textAlign = Stage.Drawing.TextAlign.Center;
        var button = ui.NextButton("Reveal|Take");
        button.SetCallback(() => Hide());
        ui.Module(new BackgroundCloseable());
        ui.Root(new LightRaysComponent()).Shine(Theme.accent);
        ui.Root(new CelebrationComponent { hasRays = false });
        ui.Root(ui.Column(
            title,
            ui.Sheet(SheetWidth, [.. heroes.Select(hero => new LeagueResultComponent(hero))]),
            ui.Centered(button))
            .Margin(Theme.screenMargin));
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Sound.Play(Array.Exists(heroes, hero => hero.heroLeague.data!.leagueId > hero.heroLeague.data.previousLeagueInfo!.leagueId)
            ? "reveal/hero" : "reward");
    }
}

/// <summary>The result of a hero, with their place and reward.</summary>
internal sealed class LeagueResultComponent : WindowComponent
{
    private const float PortraitSize = 64, RewardSize = 64;

    public LeagueResultComponent(ProfileHero hero)
    {
        var end = hero.heroLeague.data!.previousLeagueInfo!;
        layout = LineLayout.Row(Theme.gap);
        Add(new LeaderboardPlaceComponent().Size(LeaderboardPlaceComponent.Width, LeaderboardPlaceComponent.Width).Align(Align.Center))
            .SetInfo(end.position);
        Add(new PortraitComponent().Size(PortraitSize, PortraitSize).Align(Align.Center)).SetHero(hero.skin!);
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Stretch, Align.Center));
        texts.Add(new TextComponent { role = TextRole.Strong, maxLines = 1, bestFit = true }).SetText(hero.info!.GetTitle());
        texts.Add(new TextComponent { role = TextRole.Small, maxLines = 1, bestFit = true })
            .SetText("HeroLeague|RivalTokens", ProfileHeroLeague.GetTitle(end.leagueId), end.tokens);
        texts.Add(new TextComponent { role = TextRole.Small, maxLines = 1, bestFit = true }).SetText("Season|Rating", hero.eloRating);
        var next = hero.heroLeague.data!.leagueId;
        if (next != end.leagueId)
        {
            var hasRisen = next > end.leagueId;
            texts.Add(new TextComponent { role = TextRole.Small, color = hasRisen ? Theme.goodInk : null, maxLines = 2, bestFit = true })
                .SetText(hasRisen ? "HeroLeague|Next" : end.isOfLastSeason ? "HeroLeague|NextInSeason" : "HeroLeague|NextByRating",
                    ProfileHeroLeague.GetTitle(next));
        }
        foreach (var cargo in end.cargoes ?? []) Add(new RewardItemComponent(RewardSize).Align(Align.Center)).SetInfo(cargo);
    }
}
