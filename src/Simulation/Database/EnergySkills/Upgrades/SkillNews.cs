using KX.Content;

namespace VL2.Database.EnergySkills;

/// <summary>Tells in words what the numbers of other upgrades let the skill do that it didn't do before.</summary>
public sealed class SkillNews : SkillDataModificatorBase
{
    public LocalizationKey text;

    public override bool Apply(SkillData skill) => true;
}
