namespace VL2.Database.EnergySkills.Conditions;

/// <summary>The skill is cast as soon as it is chosen: it needs no place. One that ends by this is over at once.</summary>
public sealed class SkillModificatorConditionInstant : SkillModifyConditionInfoBase
{
    /// <summary>What casts it when its button is dragged instead of clicked.</summary>
    public TouchActivationControl touchControl;

    public override float startTime => 0;

    public enum TouchActivationControl
    {
        DragBegin,

        /// <summary>Until the button is let go the player can still change their mind.</summary>
        DragEnd,
    }
}
