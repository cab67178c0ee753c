using KX.Content.Data;
using VL2.Gameplay.Modules.Triggers;

namespace VL2.Database.AI.Conditions;

/// <summary>Asks one thing about the match or about the timers and values of its script.</summary>
public abstract class ConditionInfoBase
{
    /// <summary>
    /// How often the condition can hold; below 0 again and again. What follows happens only once, though, unless one of its conditions holds again
    /// and again: a number above 1 makes sense only beside such a condition.
    /// </summary>
    [IntPopup(["Once", "Again and again"], [1, -1])]
    public int checkCount = 1;

    /// <summary>The condition holds whether or not it has held often enough.</summary>
    internal virtual bool isEndless => false;

    internal abstract bool IsMet(TriggerItem script, ref TriggerItem.ConditionState state);
}

/// <summary>Always holds.</summary>
public sealed class ConditionInstant : ConditionInfoBase
{
    internal override bool isEndless => true;

    internal override bool IsMet(TriggerItem script, ref TriggerItem.ConditionState state) => true;
}
