using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The ranks of a hero, and the steps of the one that is looked at.</summary>
public sealed class HeroTrophyRoadComponent : WindowComponent
{
    private readonly TextComponent text = new();

    public HeroTrophyRoadComponent() => Add(text);

    public void SetInfo(ProfileHero hero) => text.SetText(hero.info!.GetDescription());
}
