namespace VL2.Database.EnergySkills.Filters;

/// <summary>Copies a filter, and adapts the range of the copy to the skill.</summary>
public abstract class SkillFilterCopierBase
{
    public abstract SkillFilterBase? ApplyToCopy(SkillFilterBase filter, SkillDataElement element);
}

/// <summary>Copies a filter, and gives the copy the range of the skill.</summary>
public class SkillFilterRangeCopier : SkillFilterCopierBase
{
    public override SkillFilterBase? ApplyToCopy(SkillFilterBase filter, SkillDataElement element)
    {
        if (element.filter is not { } own) return null;
        var copy = filter.Copy();
        copy.startRange = GetRange(own, element);
        return copy;
    }

    protected virtual float GetRange(SkillFilterBase own, SkillDataElement element) => own.startRange;
}

/// <summary>Copies a filter, and gives the copy the range that the skill has reached when it ends.</summary>
public sealed class SkillFilterVelocityToRangeCopier : SkillFilterRangeCopier
{
    protected override float GetRange(SkillFilterBase own, SkillDataElement element) => own.GetRange(element.timeout);
}
