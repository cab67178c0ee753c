using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Learning;

/// <summary>Lists all skills of a player's own tree with their current effects. The title shows how many are learned.</summary>
public sealed class StatItemsComponent : WindowComponent
{
    private const float MinWidth = 340;

    private readonly TextComponent caption = new()
    {
        role = TextRole.Title, textAlign = Stage.Drawing.TextAlign.Center, maxLines = 1, bestFit = true,
    };
    private readonly ListComponent list = new() { template = () => new StatItemComponent(), layout = new GridLayout(MinWidth, Theme.smallGap, 2) };

    public StatItemsComponent()
    {
        layout = LineLayout.Column(Theme.gap);
        Add(caption);
        Add(list);
    }

    public void SetInfo(UserProfile profile)
    {
        var skills = PassiveSkillsManager.GetItems();
        var payable = profile == SocialUtils.player ? PassiveSkillsManager.GetGraph().SelectMany(tier => tier.nodes)
            .Where(node => node.isAffordable).Select(node => node.info).ToArray() : [];
        list.Fill<StatItemComponent>(skills.Count, (item, index)
            => item.SetInfo(skills[index], profile.passiveSkills.GetLevel(skills[index].skill), payable.Contains(skills[index])));
        caption.SetText("Learning|Started", skills.Count(skill => profile.passiveSkills.GetLevel(skill.skill) > 0), skills.Count);
    }
}

/// <summary>
/// A skill with its medal and current effect. The medal is grey until the skill is learned. Afterwards, a sign appears on it while the player can
/// learn the next level.
/// </summary>
internal sealed class StatItemComponent : PanelComponent
{
    private const float MedalSize = 72, SignSize = 26;

    private readonly SkillMedalComponent medal = new();
    private readonly ImageComponent growth = new() { picture = "sign/upgrade" };
    private readonly TextComponent caption = new() { role = TextRole.Strong, maxLines = 1, bestFit = true },
        value = new() { role = TextRole.Small, maxLines = 2, bestFit = true };

    public StatItemComponent()
    {
        (layout, padding) = (LineLayout.Row(Theme.smallGap), Theme.smallGap);
        var place = Add(new Group().Size(MedalSize, MedalSize).Align(Align.Center));
        place.Add(medal);
        place.Add(growth.Size(SignSize, SignSize).Align(Align.End, Align.Start));
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Center));
        texts.Add(caption);
        texts.Add(value);
    }

    /// <param name="isPayable">Whether the player can learn the next level right now.</param>
    public void SetInfo(PassiveSkillInfo skill, int level, bool isPayable)
    {
        growth.active = level > 0 && isPayable;
        medal.SetInfo(skill, skill.strength, level, PassiveSkillsManager.CountLevels(skill.skill), isFar: level == 0);
        caption.SetText(skill.title);
        if (level == 0) value.SetText("Learning|NotYet");
        else value.SetText(() => TextPlaceholders.Write(skill.description, [skill.factorLevels[int.Min(level, skill.maxLevel) - 1]]));
    }
}
