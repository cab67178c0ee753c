namespace VL2.Database.EnergySkills;

/// <summary>
/// An upgrade of a skill. It is applied to a copy, so the skill's record stays as it is. Most upgrades need no code of their own except a call of
/// their base class, one of the subclasses of <see cref="SkillPartModificator{T}"/>.
/// </summary>
public abstract class SkillDataModificatorBase
{
    /// <summary>The hero's skin for which the upgrade counts; -1 for all.</summary>
    public int skinIndex = -1;

    /// <summary>Whether the upgrade changes a number that cards show.</summary>
    public virtual bool isNumber => false;

    /// <summary>Whether the upgrade changes only what players see and hear.</summary>
    public virtual bool isLook => false;

    /// <returns>Whether the skill has what the upgrade changes.</returns>
    public abstract bool Apply(SkillData skill);

    /// <summary>The value that a number has after the upgrade. By default it doesn't change.</summary>
    public virtual float ChangeNumber(float number) => number;

    /// <summary>
    /// The skill's current value of the number that the upgrade changes, or the largest of several; 0 if cards don't show the number.
    /// </summary>
    public virtual float Read(SkillData skill) => 0;

    public bool IsFor(int heroSkinIndex) => skinIndex < 0 || skinIndex == heroSkinIndex;

    public static float Operate(float origin, float value, Operation operation) => operation switch
    {
        Operation.Add => origin + value,
        Operation.Set => value,
        Operation.Multiply => origin * value,
        _ => origin,
    };

    public enum Operation
    {
        Add,
        Set,
        Multiply,
    }

    /// <summary>Which values an upgrade has. Some effects have a fixed number, and others choose their number at random between two values.</summary>
    public enum ValueType
    {
        /// <summary>One value for both kinds of effects.</summary>
        Single,

        /// <summary>Two values for random numbers. A fixed number gets the one for the upper limit.</summary>
        Range,

        /// <summary>One value for fixed numbers, and two values for random ones.</summary>
        Both,
    }
}
