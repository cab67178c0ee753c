namespace VL2.Database.EnergySkills.Conditions;

/// <summary>Something that has to happen before a part of a skill begins, or ends.</summary>
public abstract class SkillModifyConditionInfoBase
{
    /// <summary>
    /// The seconds until the condition holds, from when all effects have taken hold; endless where time alone doesn't bring it about.
    /// </summary>
    public virtual float startTime => float.PositiveInfinity;
}

/// <summary>Casts the skill as soon as it is chosen: no place is needed. A part that ends by this is over at once.</summary>
public sealed class SkillModificatorConditionInstant : SkillModifyConditionInfoBase
{
    /// <summary>The moment in which the skill is cast when its button is dragged instead of clicked.</summary>
    public TouchActivationControl touchControl;

    public override float startTime => 0;

    public enum TouchActivationControl
    {
        DragBegin,

        /// <summary>Until the button is let go the player can still change their mind.</summary>
        DragEnd,
    }
}

/// <summary>The skill is cast where the player points.</summary>
public sealed class SkillModificatorConditionMapClick : SkillModifyConditionInfoBase
{
    public ActivateCondition activateCondition;

    /// <summary>The right button puts the skill away. Otherwise it casts the skill like the left one.</summary>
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

/// <summary>A time that stays the same, however long effects last.</summary>
public class SkillModificatorConditionTimeout : SkillModifyConditionInfoBase
{
    /// <summary>In seconds.</summary>
    public float time;

    public override float startTime => time;
}

/// <summary>A time that grows with everything that makes effects last longer.</summary>
public sealed class SkillModificatorConditionTimeoutFromDuration : SkillModificatorConditionTimeout, IModifiableEffectDurationSingle
{
    float IModifiableEffectDurationSingle.effectDuration { get => time; set => time = value; }
}

/// <summary>
/// Waits some seconds for something to happen. If it does, another time begins: see <see cref="SkillElement.EnableSecondStage"/>.
/// </summary>
public sealed class SkillModificatorConditionalTwoStage : SkillModifyConditionInfoBase, IModifiableEffectDurationSingle
{
    // In seconds.
    public float timeFirstStage;
    public float timeSecondStage;

    public override float startTime => timeFirstStage;

    float IModifiableEffectDurationSingle.effectDuration { get => timeSecondStage; set => timeSecondStage = value; }
}
