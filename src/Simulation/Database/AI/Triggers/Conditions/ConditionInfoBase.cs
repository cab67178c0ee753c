using KX.Content.Data;
using VL2.Gameplay.Modules.Triggers;

namespace VL2.Database.AI.Conditions;

/// <summary>Asks one thing about the match or about the timers and values of its script.</summary>
public abstract class ConditionInfoBase
{
    /// <summary>So often it can hold; below 0 again and again.</summary>
    [IntPopup(["Once", "Twice", "Three times", "Again and again"], [1, 2, 3, -1])]
    public int checkCount = 1;

    /// <summary>It holds whether or not it has held often enough.</summary>
    internal virtual bool isEndless => false;

    internal abstract bool IsMet(TriggerItem script, ref TriggerItem.ConditionState state);
}

/// <summary>Always.</summary>
public sealed class ConditionInstant : ConditionInfoBase
{
    internal override bool isEndless => true;

    internal override bool IsMet(TriggerItem script, ref TriggerItem.ConditionState state) => true;
}
