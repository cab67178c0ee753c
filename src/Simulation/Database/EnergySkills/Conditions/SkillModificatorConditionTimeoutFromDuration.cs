namespace VL2.Database.EnergySkills.Conditions;

/// <summary>A time that grows with everything that makes effects last longer.</summary>
public sealed class SkillModificatorConditionTimeoutFromDuration : SkillModificatorConditionTimeout, IModifiableEffectDurationSingle
{
    float IModifiableEffectDurationSingle.effectDuration { get => time; set => time = value; }
}
