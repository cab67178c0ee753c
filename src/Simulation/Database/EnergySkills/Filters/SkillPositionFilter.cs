using VL2.Database.Skills;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>Chooses no targets, for skills that only need a place.</summary>
public sealed class SkillPositionFilter : SkillFilterBase
{
    public override bool Find(List<IModifiable> result, in SkillCast cast)
    {
        result.Clear();
        return true;
    }
}
