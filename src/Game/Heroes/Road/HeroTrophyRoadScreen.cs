using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The road of one hero, with a reward at each step.</summary>
public sealed partial class HeroTrophyRoadScreen : HeroScreen
{
    protected override void SetInfo(ProfileHero hero) => Get<HeroTrophyRoadComponent>()!.SetInfo(hero);
}
