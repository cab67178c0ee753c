using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Learning;

/// <summary>One skill: its medal, and what it does at this level. What isn't learned yet is pale.</summary>
internal sealed class StatItemComponent : PanelComponent
{
    private const float MedalSize = 72;

    private readonly MedalComponent medal = new();
    private readonly TextComponent caption = new() { role = TextRole.Strong, maxLines = 1, bestFit = true },
        value = new() { role = TextRole.Small, maxLines = 2, bestFit = true };

    public StatItemComponent()
    {
        (layout, padding) = (new LineLayout(false, Theme.smallGap), Theme.smallGap);
        Add(medal.Size(MedalSize, MedalSize).Align(Align.Center));
        var texts = Add(new Group { layout = new LineLayout(true, 0) }.Grow().Align(Align.Center));
        texts.Add(caption);
        texts.Add(value);
    }

    public void SetInfo(PassiveSkillInfo skill, int level)
    {
        medal.SetInfo(skill, skill.strength, level, skill.maxLevel, isFar: level == 0);
        caption.SetText(skill.title);
        value.SetValue(level == 0 ? Stage.Texts.Localization.Get("Learning|NotYet")
            : DataText.Write(skill.description, [skill.factorLevels[int.Min(level, skill.maxLevel) - 1]]));
    }
}
