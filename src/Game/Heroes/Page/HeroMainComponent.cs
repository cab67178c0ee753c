using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>What the page of a hero shows.</summary>
public sealed class HeroMainComponent : WindowComponent
{
    private readonly TextComponent text = new();

    public HeroMainComponent() => Add(text);

    public void SetInfo(ProfileHero hero) => text.SetText(hero.info!.GetDescription());
}
