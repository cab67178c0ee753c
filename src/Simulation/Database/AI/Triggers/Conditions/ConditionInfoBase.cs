using KX.Content.Data;
using VL2.Gameplay.Modules.Triggers;

namespace VL2.Database.AI.Conditions;

/// <summary>A condition in a map's script. It checks the match, or the script's timers and values.</summary>
public abstract class ConditionInfoBase
{
    /// <summary>
    /// After the actions have run this many times, the condition no longer holds; below 0 for no limit. If all conditions have a limit, the actions
    /// run only once, however high the limits are.
    /// </summary>
    [IntPopup(["Once", "Again and again"], [1, -1])]
    public int checkCount = 1;

    /// <summary>Whether the condition can still hold when the limit of <see cref="checkCount"/> is reached.</summary>
    internal virtual bool isEndless => false;

    internal abstract bool IsMet(TriggerItem script, ref TriggerItem.ConditionState state);
}

/// <summary>Always holds.</summary>
public sealed class ConditionInstant : ConditionInfoBase
{
    internal override bool isEndless => true;

    internal override bool IsMet(TriggerItem script, ref TriggerItem.ConditionState state) => true;
}
