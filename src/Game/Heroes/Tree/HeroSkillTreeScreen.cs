using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The tree of one hero, on which players choose what the hero learns.</summary>
public sealed partial class HeroSkillTreeScreen : HeroScreen
{
    protected override void SetInfo(ProfileHero hero) => Get<SkillTreeComponent>()!.SetInfo(hero);
}
