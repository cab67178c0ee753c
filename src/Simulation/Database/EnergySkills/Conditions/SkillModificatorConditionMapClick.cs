namespace VL2.Database.EnergySkills.Conditions;

/// <summary>The skill is cast where the player points.</summary>
public sealed class SkillModificatorConditionMapClick : SkillModifyConditionInfoBase
{
    public ActivateCondition activateCondition;

    /// <summary>The right button puts the skill away. Otherwise it casts it like the left one.</summary>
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
