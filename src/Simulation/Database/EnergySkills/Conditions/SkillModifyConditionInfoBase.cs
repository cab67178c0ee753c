namespace VL2.Database.EnergySkills.Conditions;

/// <summary>Something that has to happen before a part of a skill begins, or ends.</summary>
public abstract class SkillModifyConditionInfoBase
{
    /// <summary>In seconds; endless where time alone doesn't end it.</summary>
    public virtual float startTime => float.PositiveInfinity;
}

/// <summary>The skill is cast as soon as it is chosen: it needs no place.</summary>
public sealed class SkillModificatorConditionInstant : SkillModifyConditionInfoBase;

/// <summary>The skill is cast where the player points.</summary>
public sealed class SkillModificatorConditionMapClick : SkillModifyConditionInfoBase
{
    public ActivateCondition activateCondition;
    public bool cancelOnRightClick = true;

    public enum ActivateCondition
    {
        AnywayByClick,

        /// <summary>A click that would hit nobody does nothing.</summary>
        IfFilterHasMatched,

        /// <summary>A click that would hit nobody puts the skill away.</summary>
        CancelIfMissed,
    }
}

public sealed class SkillModificatorConditionTimeout : SkillModifyConditionInfoBase
{
    /// <summary>In seconds, from when all effects have taken hold.</summary>
    public float time;

    public override float startTime => time;
}

/// <summary>A time that grows with everything that makes effects last longer.</summary>
public sealed class SkillModificatorConditionTimeoutFromDuration : SkillModifyConditionInfoBase, IModifiableEffectDurationSingle
{
    public float time;

    public override float startTime => time;

    float IModifiableEffectDurationSingle.effectDuration { get => time; set => time = value; }
}

/// <summary>So long the skill waits for something, and so long it goes on from then.</summary>
public sealed class SkillModificatorConditionalTwoStage : SkillModifyConditionInfoBase, IModifiableEffectDurationSingle
{
    public float timeFirstStage;
    public float timeSecondStage;

    public override float startTime => timeFirstStage;

    float IModifiableEffectDurationSingle.effectDuration { get => timeSecondStage; set => timeSecondStage = value; }
}
