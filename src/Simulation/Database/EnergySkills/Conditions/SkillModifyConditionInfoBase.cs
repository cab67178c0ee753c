namespace VL2.Database.EnergySkills.Conditions;

/// <summary>Something that has to happen before a part of a skill begins, or ends.</summary>
public abstract class SkillModifyConditionInfoBase
{
    /// <summary>In seconds, from when all effects have taken hold; endless where time alone doesn't bring it about.</summary>
    public virtual float startTime => float.PositiveInfinity;
}
