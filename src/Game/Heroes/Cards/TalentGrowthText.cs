using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Describes how a talent changes later in a battle, and when. Empty for other cards.</summary>
internal sealed class TalentGrowthText : TextComponent
{
    public TalentGrowthText()
    {
        role = TextRole.Small;
        color = Theme.goodInk;
        bestFit = true;
    }

    public void SetCard(DeckCard card)
    {
        SetText(() => string.Join(' ', card.forms.Select(form
            => Localization.Get("Talent|Grows", form.filter.GetValue(), Localization.Get(form.skill!.skillDescription!.title),
                form.skill.DescribeNews()))));
        active = card.forms.Length > 0;
    }
}
