using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>One hero: how far they have come, and what would make them stronger.</summary>
public sealed partial class HeroMainScreen : HeroScreen
{
    /// <summary>What lets the hero grow, or join.</summary>
    public override WindowObject? GetNavigationDefault() => FindDown<CostButtonComponent>(button => button.isActiveInTree);

    protected override void SetInfo(ProfileHero hero)
    {
        Get<HeroMainComponent>()!.SetInfo(hero);
        village.SetOwner(SocialUtils.player.level, hero.info!);
        if (hero.CanPlay()) counters.SetInfo(ResourceType.Gold, new(ResourceType.HeroSouls, hero.heroId));
        else counters.SetInfo(ResourceType.Gems);
    }
}
