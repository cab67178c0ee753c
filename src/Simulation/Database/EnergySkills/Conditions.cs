namespace VL2.Database.EnergySkills.Conditions;

/// <summary>Something that has to happen before a part of a skill begins, or ends.</summary>
public abstract class SkillModifyConditionInfoBase
{
    /// <summary>Seconds until the condition is met, counted from when all effects have been applied; infinite if it doesn't depend on time.</summary>
    public virtual float startTime => float.PositiveInfinity;
}

/// <summary>As a start condition, lets the player cast the skill without aiming. As an end condition, it is met at once.</summary>
public sealed class SkillModificatorConditionInstant : SkillModifyConditionInfoBase
{
    /// <summary>The moment when the skill is cast if the player drags its card instead of clicking it.</summary>
    public TouchActivationControl touchControl;

    public override float startTime => 0;

    public enum TouchActivationControl
    {
        DragBegin,

        /// <summary>On release, so that the player can still change their mind while dragging.</summary>
        DragEnd,
    }
}

/// <summary>The skill is cast where the player points.</summary>
public sealed class SkillModificatorConditionMapClick : SkillModifyConditionInfoBase
{
    public ActivateCondition activateCondition;

    /// <summary>Whether the right mouse button deselects the skill. Otherwise it casts the skill like the left button.</summary>
    public bool cancelOnRightClick = true;

    public enum ActivateCondition
    {
        AnywayByClick,

        /// <summary>A click that would hit nothing doesn't cast the skill, which stays selected.</summary>
        IfFilterHasMatched,

        /// <summary>A click that would hit nothing deselects the skill.</summary>
        CancelIfMissed,
    }
}

/// <summary>A time limit, which <see cref="SkillTimeout"/> can change.</summary>
public class SkillModificatorConditionTimeout : SkillModifyConditionInfoBase
{
    /// <summary>In seconds.</summary>
    public float time;

    public override float startTime => time;
}

/// <summary>A time limit that <see cref="SkillEffectDuration"/> can change as well.</summary>
public sealed class SkillModificatorConditionTimeoutFromDuration : SkillModificatorConditionTimeout, IModifiableEffectDurationSingle
{
    float IModifiableEffectDurationSingle.effectDuration { get => time; set => time = value; }
}

/// <summary>A time limit with two stages. The second stage begins with <see cref="SkillElement.EnableSecondStage"/>, and has its own time.</summary>
public sealed class SkillModificatorConditionalTwoStage : SkillModifyConditionInfoBase, IModifiableEffectDurationSingle
{
    // In seconds.
    public float timeFirstStage;
    public float timeSecondStage;

    public override float startTime => timeFirstStage;

    float IModifiableEffectDurationSingle.effectDuration { get => timeSecondStage; set => timeSecondStage = value; }
}
