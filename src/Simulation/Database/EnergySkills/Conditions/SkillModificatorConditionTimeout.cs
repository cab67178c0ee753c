namespace VL2.Database.EnergySkills.Conditions;

/// <summary>A time that stays the same, however long effects last.</summary>
public class SkillModificatorConditionTimeout : SkillModifyConditionInfoBase
{
    /// <summary>In seconds.</summary>
    public float time;

    public override float startTime => time;
}
