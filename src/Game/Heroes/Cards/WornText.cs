using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Heroes;

/// <summary>Describes the worn gear that improves a skill. Hidden if there is none.</summary>
internal sealed class WornText : TextComponent
{
    public WornText()
    {
        role = TextRole.Small;
        color = Theme.goodInk;
        bestFit = true;
    }

    public void SetInfo(OwnSkill? own)
    {
        active = Describe() != "";
        SetText(() => Localization.Get("Deck|Artifact", Describe()));

        string Describe() => string.Join(' ', own?.worn ?? []);
    }
}
