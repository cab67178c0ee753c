using Stage.Windows;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>One hero: how far they have come, and what would make them stronger.</summary>
public sealed partial class HeroMainScreen : HeroScreen
{
    public override WindowObject? GetNavigationDefault() => FindDown<HeroDoorComponent>(door => door.isActiveInTree);

    protected override void SetInfo(ProfileHero hero)
    {
        Get<HeroMainComponent>()!.SetInfo(hero);
        village.SetOwner(SocialUtils.player.level, hero.info!);
        dusk.active = !hero.CanPlay();
        if (hero.CanPlay()) counters.SetInfo(ResourceType.Gold, new(ResourceType.HeroSouls, hero.heroId));
        else counters.SetInfo(ResourceType.Gems);
    }
}
