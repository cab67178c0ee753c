using Stage.Windows;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Heroes;

/// <summary>Lets the player choose which emotions a hero can use in battles.</summary>
public sealed class EmotionsScreen : HeroScreen
{
    private readonly PlayerVillage village = new();

    protected override void BuildLayout(UiBuilder ui) => BuildPage(ui, "Hero|Emotions", new EmotionsPopupComponent()).Land(village);

    protected override void SetInfo(ProfileHero hero)
    {
        Get<EmotionsPopupComponent>()!.SetInfo(hero);
        village.SetOwner(SocialUtils.player.level, hero.info!);
    }
}
