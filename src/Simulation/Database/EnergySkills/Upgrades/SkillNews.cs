using KX.Content;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Database.EnergySkills;

/// <summary>Something that a skill learns to do, and how players read of it. The skill can do it from this level on.</summary>
public sealed class SkillNews : SkillDataModificatorBase
{
    public LocalizationKey text;

    /// <summary>The effects by which the skill does something new, unless the upgrades below do. Nobody has to read their numbers.</summary>
    public SkillModificatorInfoBase[] effects = [];
    public SkillDataModificatorBase[] upgrades = [];

    /// <summary>Adds the effects before all others, since whom the last one hits is taken for the aim of the skill.</summary>
    public override bool Apply(SkillData skill)
    {
        if (effects.Length > 0 && Array.Find(skill.items, element => element.isSpendsEnergy) is { } paid)
            paid.modificators = [.. PartsCopy.Of(effects), .. paid.modificators];
        return Array.TrueForAll(upgrades, upgrade => upgrade.Apply(skill));
    }
}
