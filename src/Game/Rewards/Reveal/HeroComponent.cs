using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Rewards;

/// <summary>Introduces a hero: who they are, and what they can do.</summary>
internal sealed class HeroComponent : PanelComponent
{
    private const float SignSize = 48, SkillWidth = 190;

    public HeroComponent(HeroInfo hero)
    {
        (layout, padding) = (new LineLayout(true, Theme.smallGap), Theme.gap + 4);
        Write(this, TextRole.Small, 1).SetText("Reveal|Joins");
        Write(this, TextRole.Heading, 1).SetText(hero.GetTitle());
        Write(this, TextRole.Body, 4).SetText(hero.GetDescription());
        var skills = Add(new Group { layout = new GridLayout(SkillWidth, Theme.smallGap) });
        foreach (var skill in hero.startSkills.Select(card => card.skill?.skillDescription).OfType<SkillDescriptionInfo>())
        {
            var row = skills.Add(new Group { layout = new LineLayout(false, Theme.smallGap) });
            row.Add(new ImageComponent { picture = skill.GetIconResource(IconSize.Normal) }.Size(SignSize, SignSize)
                .Align(Align.Center));
            Write(row, TextRole.Strong, 1).Grow().Align(Align.Center).SetText(skill.GetTitle());
        }
    }

    private static TextComponent Write(WindowObject place, TextRole role, int maxLines)
        => place.Add(new TextComponent { role = role, maxLines = maxLines, bestFit = true });
}
