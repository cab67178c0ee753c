using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>What a hero shows the others in battles.</summary>
public sealed partial class EmotionsScreen : HeroScreen
{
    protected override void SetInfo(ProfileHero hero) => Get<EmotionsPopupComponent>()!.SetInfo(hero);
}
