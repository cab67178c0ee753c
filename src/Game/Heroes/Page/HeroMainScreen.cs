using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;
using VL2.Views;

namespace VL2.Heroes;

/// <summary>The main page of a hero, with links to other pages about the hero.</summary>
public sealed class HeroMainScreen : HeroScreen
{
    private readonly PlayerVillage village = new();

    /// <summary>The evening light for heroes who haven't joined yet.</summary>
    private readonly Dusk dusk = new();
    private readonly ResourcesPanelModule counters = new();

    public override WindowObject? GetNavigationDefault() => FindInChildren<HeroPageButtonComponent>(button => button.isActiveInTree);

    protected override void BuildLayout(UiBuilder ui)
    {
        village.Add(dusk);
        BuildPage(ui, "Hero|Title", new HeroMainComponent(pictures), counters, hasPortrait: false).Land(village);
    }

    protected override void SetInfo(ProfileHero hero)
    {
        Get<HeroMainComponent>()!.SetInfo(hero);
        village.SetOwner(SocialUtils.player.level, hero.info!);
        dusk.active = !hero.CanPlay();
        if (hero.CanPlay()) counters.SetInfo(ResourceType.Gold, new(ResourceType.HeroSouls, hero.heroId));
        else counters.SetInfo(ResourceType.Gems);
    }
}
