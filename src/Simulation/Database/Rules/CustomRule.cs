using VL2.Gameplay;

namespace VL2.Database;

/// <summary>
/// Something that is different for the player who has this rule. A kind of rule overrides what it changes, and a match asks only those rules that
/// have something to say. What a rule remembers during a match stands in the match's state: all matches share the rule.
/// </summary>
public abstract partial class CustomRule
{
    private string[]? changes;

    /// <summary>The times at which the rule counts, from when it begins to; it always does if there are none.</summary>
    public TimeSlots timeSlots;

    /// <summary>What else has to be true.</summary>
    public ICustomCondition? condition;

    /// <summary>Whether the rule counts now.</summary>
    /// <param name="firstTick">Where its times begin, if that isn't the start of the match.</param>
    public bool IsValid(Player owner, long firstTick = 0) => timeSlots.IsValid(owner, firstTick) && condition?.IsValid(owner) != false;

    /// <param name="hook">The name of one of the methods that rules can override.</param>
    internal bool Changes(string hook) => Array.IndexOf(changes ??= FindChanges(), hook) >= 0;

    private string[] FindChanges()
        => [.. GetType().GetMethods().Where(method => method.IsVirtual && method.DeclaringType!.IsSubclassOf(typeof(CustomRule)))
            .Select(method => method.Name)];
}

/// <summary>Something that has to be true for a player before a rule counts.</summary>
public interface ICustomCondition
{
    bool IsValid(Player owner);
}
