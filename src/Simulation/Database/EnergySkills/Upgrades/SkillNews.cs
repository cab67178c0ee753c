using KX.Content;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Database.EnergySkills;

/// <summary>Tells in words what the skill does that it didn't do before.</summary>
public sealed class SkillNews : SkillDataModificatorBase
{
    public LocalizationKey text;

    /// <summary>What does it, unless the numbers of other upgrades do.</summary>
    public SkillModificatorInfoBase[] effects = [];

    /// <summary>They stand before all others: whom the last one hits is taken for the aim of the skill.</summary>
    public override bool Apply(SkillData skill)
    {
        if (effects.Length > 0 && Array.Find(skill.items, element => element.isSpendsEnergy) is { } paid)
            paid.modificators = [.. PartsCopy.Of(effects), .. paid.modificators];
        return true;
    }
}
