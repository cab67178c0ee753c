using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Several sheets about a hero.</summary>
public sealed class CraftContentComponent : WindowComponent
{
    private readonly TextComponent text = new();

    public CraftContentComponent() => Add(text);

    public void SetInfo(ProfileHero hero) => text.SetText(hero.info!.GetDescription());
}
