using KX.Content.Data;
using VL2.Gameplay.Modules.Triggers;

namespace VL2.Database.AI.Conditions;

/// <summary>A condition in a map's script. It checks the match, or the script's timers and values.</summary>
public abstract class ConditionInfoBase
{
    /// <summary>
    /// How many times the condition can hold; below 0 for any number. The actions still run only once, unless one of their conditions has no limit.
    /// So a number above 1 makes sense only beside such a condition.
    /// </summary>
    [IntPopup(["Once", "Again and again"], [1, -1])]
    public int checkCount = 1;

    /// <summary>Whether the condition holds regardless of <see cref="checkCount"/>.</summary>
    internal virtual bool isEndless => false;

    internal abstract bool IsMet(TriggerItem script, ref TriggerItem.ConditionState state);
}

/// <summary>Always holds.</summary>
public sealed class ConditionInstant : ConditionInfoBase
{
    internal override bool isEndless => true;

    internal override bool IsMet(TriggerItem script, ref TriggerItem.ConditionState state) => true;
}
