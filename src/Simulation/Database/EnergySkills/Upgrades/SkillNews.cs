using KX.Content;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Database.EnergySkills;

/// <summary>Something that a skill learns to do, and how players read of it. What it learns at one level it can do at all that follow.</summary>
public sealed class SkillNews : SkillDataModificatorBase
{
    public LocalizationKey text;

    /// <summary>What does it, unless these numbers do, which nobody has to read.</summary>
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
