using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Features;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>The place of a hero in this week's league. A press opens the league.</summary>
internal sealed class LeaguePlaceComponent : ButtonComponent
{
    private const float IconSize = 22;

    private HeroInfo hero = null!;

    public LeaguePlaceComponent()
    {
        (layout, padding) = (LineLayout.Row(0, Align.Center), (5, 4, 8, 10)); // narrow, to leave room for the hero's name beside this button
        SetIcon("icon/token");
        icon.Size(IconSize, IconSize);
        label.role = TextRole.Badge;
        label.Margin((2, 0));
        SetCallback(() => HomeScreen.current?.Compare(hero.clientId));
    }

    public void SetHero(HeroInfo hero)
    {
        this.hero = hero;
        var league = SocialUtils.player.GetHeroItem(hero.clientId)?.heroLeague;
        active = league?.data != null && FeaturesManager.IsAvailable(FeatureId.HeroLeagues);
        if (league?.data is not { } data) return;
        meaning = ProfileHeroLeague.GetTitle(data.leagueId);
        if (league.myPosition > 0) SetText("Hero|Place", league.myPosition);
        else SetValue(TextComponent.Hyphen);
    }
}
