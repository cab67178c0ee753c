namespace VL2.Database.EnergySkills.Conditions;

/// <summary>A time that grows with everything that makes effects last longer.</summary>
public sealed class SkillModificatorConditionTimeoutFromDuration : SkillModifyConditionInfoBase, IModifiableEffectDurationSingle
{
    /// <summary>In seconds.</summary>
    public float time;

    public override float startTime => time;

    float IModifiableEffectDurationSingle.effectDuration { get => time; set => time = value; }
}
