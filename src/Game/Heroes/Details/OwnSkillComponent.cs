using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Heroes;

/// <summary>A skill in a hero's hands: what it does there, what it costs, and what they have learned to make it better.</summary>
internal sealed class OwnSkillComponent : PanelComponent
{
    /// <summary>Where the place is narrower, or has more height for its width, the words stand below the match and not beside it.</summary>
    private const float Roomy = 600, Tall = 0.62f;

    private readonly CardShowComponent show;
    private readonly Group words = new() { layout = new LineLayout(true, Theme.smallGap) };
    private readonly TalentGrowthText growth = new();
    private readonly TextComponent text = new() { role = TextRole.Story, bestFit = true },
        learned = new() { role = TextRole.Small, color = Theme.goodInk, bestFit = true };
    private readonly WornText worn = new();

    public OwnSkillComponent(Pictures pictures)
    {
        padding = Theme.gap;
        show = Add(new CardShowComponent(pictures).Grow(3));
        Add(words.Align(Align.Stretch, Align.Center));
        words.Add(text);
        words.Add(growth);
        words.Add(learned);
        words.Add(worn);
    }

    public void SetInfo(OwnSkill own)
    {
        var skill = own.Create();
        show.SetCard(own.card, own.skill);
        show.SetNumbers(own.card.info.cost, skill.cooldown);
        text.SetValue(own.skill.Describe(skill));
        growth.SetCard(own.card);
        var lessons = own.learned;
        learned.active = lessons.Length > 0;
        learned.SetText("Details|Learned", string.Join(", ", lessons.Select(skill => Localization.Get(skill.GetTitle()))));
        worn.SetInfo(own);
    }

    /// <summary>Chooses where the words stand only here, where the size is final.</summary>
    protected override void ArrangeParts()
    {
        var isColumn = size.x < Roomy || size.y > size.x * Tall;
        layout = new LineLayout(isColumn, Theme.gap);
        words.Grow(isColumn ? 0 : 2);
        text.role = size.x < Roomy ? TextRole.Small : TextRole.Story;
        base.ArrangeParts();
    }
}
