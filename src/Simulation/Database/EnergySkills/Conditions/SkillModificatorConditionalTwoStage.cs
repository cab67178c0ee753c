namespace VL2.Database.EnergySkills.Conditions;

/// <summary>So long the skill waits for something, and so long it goes on from then: see <see cref="SkillElement.EnableSecondStage"/>.</summary>
public sealed class SkillModificatorConditionalTwoStage : SkillModifyConditionInfoBase, IModifiableEffectDurationSingle
{
    // In seconds.
    public float timeFirstStage;
    public float timeSecondStage;

    public override float startTime => timeFirstStage;

    float IModifiableEffectDurationSingle.effectDuration { get => timeSecondStage; set => timeSecondStage = value; }
}
