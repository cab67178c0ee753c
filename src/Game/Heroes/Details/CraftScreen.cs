using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>All there is to know of one hero.</summary>
public sealed partial class CraftScreen : HeroScreen
{
    protected override void SetInfo(ProfileHero hero) => Get<CraftContentComponent>()!.SetInfo(hero);
}
