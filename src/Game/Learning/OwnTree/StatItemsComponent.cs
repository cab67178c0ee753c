using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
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
        layout = new LineLayout(true, Theme.gap);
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
