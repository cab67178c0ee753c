using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A hero's emotions, and all others that the player has or could have.</summary>
public sealed class EmotionsPopupComponent : WindowComponent
{
    private readonly TextComponent text = new();

    public EmotionsPopupComponent() => Add(text);

    public void SetInfo(ProfileHero hero) => text.SetText(hero.info!.GetDescription());
}
