/*
 * Tests the script's named timers and values, which ActionSetTimer and ActionSetValue change when
 * they use the same names.
 */
using VL2.Gameplay.Modules.Triggers;

namespace VL2.Database.AI.Conditions;

/// <summary>A timer of the script has run out.</summary>
public sealed class ConditionTimer : ConditionInfoBase, ITimerReference
{
    public string timerName = "";

    string ITimerReference.timerName => timerName;

    /// <summary>
    /// The check leaves isArrived set; ActionSetTimer clears it with Reset, but not with Pause.
    /// </summary>
    internal override bool IsMet(TriggerItem script, ref TriggerItem.ConditionState state) => script.GetTimer(timerName).isArrived;
}

/// <summary>Compares one of the script's values with a number. Each value begins at 0.</summary>
public sealed class ConditionValue : ConditionInfoBase, IValueReference
{
    public string valueName = "";
    public int value;
    public Comparasion comparasion;

    string IValueReference.valueName => valueName;

    internal override bool IsMet(TriggerItem script, ref TriggerItem.ConditionState state)
    {
        var now = script.GetValue(valueName);
        // Less and Greater are strict: if value is 3, a current 3 meets neither. A number outside
        // the enum is compared as Greater.
        return comparasion switch
        {
            Comparasion.Equals => now == value,
            Comparasion.NotEquals => now != value,
            Comparasion.Less => now < value,
            _ => now > value,
        };
    }

    public enum Comparasion
    {
        Equals,
        NotEquals,
        Less,
        Greater,
    }
}
