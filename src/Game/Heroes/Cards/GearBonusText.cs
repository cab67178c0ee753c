using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Heroes;

/// <summary>Describes the worn gear that improves a skill. Hidden if there is none.</summary>
internal sealed class GearBonusText : TextComponent
{
    public GearBonusText()
    {
        role = TextRole.Small;
        color = Theme.goodInk;
        bestFit = true;
    }

    public void SetInfo(ImprovedSkill? improved)
    {
        active = Describe() != "";
        SetText(() => Localization.Get("Deck|Artifact", Describe()));

        string Describe() => string.Join(' ', improved?.worn ?? []);
    }
}
