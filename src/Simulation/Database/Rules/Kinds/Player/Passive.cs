using VL2.Database.EnergySkills;

namespace VL2.Database.CustomRules;

/// <summary>Changes one of the factors that <see cref="PassiveSkill"/> lists, whatever the player has learned.</summary>
public sealed class Passive : CustomRule
{
    public PassiveSkill enumValue;
    public SkillDataModificatorBase.Operation operation;
    public float factorValue;

    public override float GetPassiveSkillFactorValue(float value, PassiveSkill skill)
        => skill == enumValue ? SkillDataModificatorBase.Operate(value, factorValue, operation) : value;
}
