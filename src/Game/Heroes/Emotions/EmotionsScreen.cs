using Stage.Windows;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>What a hero shows the others in battles.</summary>
public sealed class EmotionsScreen : HeroScreen
{
    protected override void BuildLayout(Ui ui) => BuildPage(ui, "Hero|Emotions", new EmotionsPopupComponent());

    protected override void SetInfo(ProfileHero hero) => Get<EmotionsPopupComponent>()!.SetInfo(hero);
}
