using Stage.Windows;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The page that introduces a hero with their default cards and talents.</summary>
public sealed class CraftScreen : HeroScreen
{
    protected override void BuildLayout(UiBuilder ui) => BuildPage(ui, "Hero|Details", new CraftContentComponent(pictures));

    /// <summary>The player can switch to every hero, even to those who haven't joined.</summary>
    protected override bool IsOffered(ProfileHero hero) => true;

    protected override void SetInfo(ProfileHero hero) => Get<CraftContentComponent>()!.SetInfo(hero);
}
