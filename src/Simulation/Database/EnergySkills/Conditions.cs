namespace VL2.Database.EnergySkills.Conditions;

/// <summary>Something that has to happen before a part of a skill begins, or ends.</summary>
public abstract class SkillModifyConditionInfoBase
{
    /// <summary>Seconds from when all effects have been applied until the condition holds; infinite if it doesn't depend on time alone.</summary>
    public virtual float startTime => float.PositiveInfinity;
}

/// <summary>Casts the skill as soon as it is selected, without a target place. A part of a skill with this end condition ends at once.</summary>
public sealed class SkillModificatorConditionInstant : SkillModifyConditionInfoBase
{
    /// <summary>When the skill is cast if its button is dragged instead of clicked.</summary>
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

    /// <summary>Whether the right button cancels the skill. Otherwise it casts the skill like the left one.</summary>
    public bool cancelOnRightClick = true;

    public enum ActivateCondition
    {
        AnywayByClick,

        /// <summary>A click that would hit nobody doesn't cast the skill, which stays selected.</summary>
        IfFilterHasMatched,

        /// <summary>A click that would hit nobody deselects the skill.</summary>
        CancelIfMissed,
    }
}

/// <summary>A fixed time, which bonuses to the duration of effects don't change.</summary>
public class SkillModificatorConditionTimeout : SkillModifyConditionInfoBase
{
    /// <summary>In seconds.</summary>
    public float time;

    public override float startTime => time;
}

/// <summary>A time that bonuses to the duration of effects prolong.</summary>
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
