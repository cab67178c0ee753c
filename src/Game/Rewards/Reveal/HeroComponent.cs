using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Rewards;

/// <summary>Introduces a hero: who they are, and what they can do.</summary>
internal sealed class HeroComponent : PanelComponent
{
    private const float SignSize = 64;

    public HeroComponent(HeroInfo hero)
    {
        (layout, padding) = (new LineLayout(true, Theme.smallGap), Theme.gap + 4);
        Write(this, TextRole.Small, 1).SetText("Reveal|Joins");
        Write(this, TextRole.Heading, 1).SetText(hero.GetTitle());
        Write(this, TextRole.Body, 4).SetText(hero.GetDescription());
        foreach (var skill in hero.startSkills.Select(card => card.skill?.skillDescription).OfType<SkillDescriptionInfo>()) AddSkill(skill);
    }

    private void AddSkill(SkillDescriptionInfo skill)
    {
        var row = Add(new Group { layout = new LineLayout(false, Theme.gap) });
        row.Add(new ImageComponent { picture = skill.GetIconResource(IconSize.Normal) }.Size(SignSize, SignSize).Align(Stage.Windows.Align.Center));
        var words = row.Add(new Group { layout = new LineLayout(true, 0) }.Grow().Align(Stage.Windows.Align.Center));
        Write(words, TextRole.Strong, 1).SetText(skill.GetTitle());
        Write(words, TextRole.Small, 4).SetValue(skill.Describe());
    }

    private static TextComponent Write(WindowObject place, TextRole role, int maxLines)
        => place.Add(new TextComponent { role = role, maxLines = maxLines, bestFit = true });
}
