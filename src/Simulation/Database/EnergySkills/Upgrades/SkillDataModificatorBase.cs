namespace VL2.Database.EnergySkills;

/// <summary>
/// An upgrade: it changes one thing about a skill for one match. The skill is a copy that was made for this, so the record stays as it is. Most
/// upgrades are one line on one of the classes of <see cref="SkillPartModificator{T}"/>.
/// </summary>
public abstract class SkillDataModificatorBase
{
    /// <summary>The look of the hero for which the upgrade counts; -1 for all.</summary>
    public int skinIndex = -1;

    /// <summary>
    /// The upgrade makes a number of the skill larger or smaller. With all others the skill does something that it didn't do before.
    /// </summary>
    public virtual bool isNumber => false;

    /// <summary>The upgrade changes only what players see and hear.</summary>
    public virtual bool isLook => false;

    /// <returns>Whether the skill has what the upgrade changes.</returns>
    public abstract bool Apply(SkillData skill);

    /// <summary>The new value of a number that the upgrade changes. Whatever it sets that isn't a number stays.</summary>
    public virtual float ChangeNumber(float number) => number;

    /// <summary>The number that the upgrade changes, as the skill has it; the largest of several, and 0 if there is none.</summary>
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

    /// <summary>Which values an upgrade has, for numbers that some effects have once and others draw between two.</summary>
    public enum ValueType
    {
        /// <summary>One value for both kinds of effects.</summary>
        Single,

        /// <summary>Two values; an effect with a single number gets the larger one.</summary>
        Range,

        /// <summary>One value and two more: each effect gets what belongs to it.</summary>
        Both,
    }
}
