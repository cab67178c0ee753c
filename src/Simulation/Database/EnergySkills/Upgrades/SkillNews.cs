using KX.Content;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Database.EnergySkills;

/// <summary>A new ability of a skill, with the text that describes it to players. Later levels of the skill keep the ability.</summary>
public sealed class SkillNews : SkillDataModificatorBase
{
    public LocalizationKey text;

    /// <summary>The effects that the ability adds to the skill.</summary>
    public SkillModificatorInfoBase[] effects = [];
    public SkillDataModificatorBase[] upgrades = [];

    /// <summary>
    /// Adds the new effects before the skill's other effects, because the targets of the last effect count as the targets of the skill.
    /// </summary>
    public override bool Apply(SkillData skill)
    {
        if (effects.Length > 0 && Array.Find(skill.items, element => element.isSpendsEnergy) is { } paid)
            paid.modificators = [.. DeepCopy.Of(effects), .. paid.modificators];
        return Array.TrueForAll(upgrades, upgrade => upgrade.Apply(skill));
    }
}
