using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Learning;

/// <summary>Each skill with what it does for somebody by now, and how many of them they have begun to learn.</summary>
public sealed class StatItemsComponent : WindowComponent
{
    private const float Narrowest = 340;

    private readonly TextComponent caption = new()
    {
        role = TextRole.Title, textAlign = Stage.Drawing.TextAlign.Center, maxLines = 1, bestFit = true,
    };
    private readonly ListComponent list = new() { template = () => new StatItemComponent(), layout = new GridLayout(Narrowest, Theme.smallGap, 2) };

    public StatItemsComponent()
    {
        layout = LineLayout.Column(Theme.gap);
        Add(caption);
        Add(list);
    }

    public void SetInfo(UserProfile profile)
    {
        var skills = PassiveSkillsManager.GetItems();
        list.Fill<StatItemComponent>(skills.Count, (item, index) => item.SetInfo(skills[index], profile.passiveSkills.GetLevel(skills[index].skill)));
        caption.SetText("Learning|Started", skills.Count(skill => profile.passiveSkills.GetLevel(skill.skill) > 0), skills.Count);
    }
}

/// <summary>One skill: its medal, and what it does at this level. What isn't learned yet is pale.</summary>
internal sealed class StatItemComponent : PanelComponent
{
    private const float MedalSize = 72;

    private readonly MedalComponent medal = new();
    private readonly TextComponent caption = new() { role = TextRole.Strong, maxLines = 1, bestFit = true },
        value = new() { role = TextRole.Small, maxLines = 2, bestFit = true };

    public StatItemComponent()
    {
        (layout, padding) = (LineLayout.Row(Theme.smallGap), Theme.smallGap);
        Add(medal.Size(MedalSize, MedalSize).Align(Align.Center));
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Center));
        texts.Add(caption);
        texts.Add(value);
    }

    public void SetInfo(PassiveSkillInfo skill, int level)
    {
        medal.SetInfo(skill, skill.strength, level, skill.maxLevel, isFar: level == 0);
        caption.SetText(skill.title);
        if (level == 0) value.SetText("Learning|NotYet");
        else value.SetText(() => DataText.Write(skill.description, [skill.factorLevels[int.Min(level, skill.maxLevel) - 1]]));
    }
}
