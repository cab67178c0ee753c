using KX.Content;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Database.EnergySkills;

/// <summary>A new ability of a skill, with the text that describes it to players. The skill has it from this level on.</summary>
public sealed class SkillNews : SkillDataModificatorBase
{
    public LocalizationKey text;

    /// <summary>The effects that make up the new ability, unless the upgrades below do. Their numbers aren't shown to players.</summary>
    public SkillModificatorInfoBase[] effects = [];
    public SkillDataModificatorBase[] upgrades = [];

    /// <summary>Adds the effects before all others, because the targets of the last one count as those of the skill.</summary>
    public override bool Apply(SkillData skill)
    {
        if (effects.Length > 0 && Array.Find(skill.items, element => element.isSpendsEnergy) is { } paid)
            paid.modificators = [.. PartsCopy.Of(effects), .. paid.modificators];
        return Array.TrueForAll(upgrades, upgrade => upgrade.Apply(skill));
    }
}
