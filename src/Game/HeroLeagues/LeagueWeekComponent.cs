using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Boards;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.HeroLeagues;

/// <summary>How the week has ended for one hero.</summary>
internal sealed class LeagueWeekComponent : WindowComponent
{
    private const float FaceSize = 64, RewardSize = 64;

    public LeagueWeekComponent(ProfileHero hero)
    {
        var end = hero.heroLeague.data!.previousLeagueInfo!;
        layout = new LineLayout(false, Theme.gap);
        Add(new PlaceComponent().Size(PlaceComponent.Width, PlaceComponent.Width).Align(Align.Center)).SetInfo(end.position);
        Add(new PortraitComponent().Size(FaceSize, FaceSize).Align(Align.Center)).SetHero(hero.skin!);
        var words = Add(new Group { layout = new LineLayout(true, 0) }.Grow().Align(Align.Stretch, Align.Center));
        words.Add(new TextComponent { role = TextRole.Strong, maxLines = 1, bestFit = true }).SetText(hero.info!.GetTitle());
        words.Add(new TextComponent { role = TextRole.Small, maxLines = 1, bestFit = true })
            .SetText("HeroLeague|RivalTokens", Localization.Get(ProfileHeroLeague.GetTitle(end.leagueId)), end.tokens);
        if (hero.heroLeague.data!.leagueId is var next && next != end.leagueId)
            words.Add(new TextComponent { role = TextRole.Small, color = next > end.leagueId ? Theme.goodInk : null, maxLines = 2, bestFit = true })
                .SetText(next > end.leagueId ? "HeroLeague|Next" : end.isOfLastSeason ? "HeroLeague|NextInSeason" : "HeroLeague|NextByRating",
                    Localization.Get(ProfileHeroLeague.GetTitle(next)));
        foreach (var cargo in end.cargoes ?? []) Add(new RewardItemComponent(RewardSize).Align(Align.Center)).SetInfo(cargo);
    }
}
