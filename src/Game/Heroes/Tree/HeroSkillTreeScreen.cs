using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>The tree of one hero, on which players choose what the hero learns.</summary>
public sealed partial class HeroSkillTreeScreen : HeroScreen
{
    protected override void SetInfo(ProfileHero hero)
    {
        points.SetInfo(new ResourceEffectItem(ResourceType.HeroSkillPoints, hero.heroId));
        Get<SkillTreeComponent>()!.SetInfo(hero);
    }
}
