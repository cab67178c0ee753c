using VL2.Gameplay;

namespace VL2.Database;

/// <summary>
/// Something that is different for the player who has this rule. Subclasses override the hooks for what they change, and a match calls only rules
/// that override a hook. All matches share a rule, so whatever it stores during a match is in the state of that match.
/// </summary>
public abstract partial class CustomRule
{
    private string[]? changes;

    /// <summary>The times at which the rule applies, relative to its start; always if there are none.</summary>
    public TimeSlots timeSlots;

    /// <summary>A condition that has to hold as well.</summary>
    public ICustomCondition? condition;

    /// <summary>Whether the rule applies now.</summary>
    /// <param name="firstTick">The tick from which the times are counted, if that isn't the start of the match.</param>
    public bool IsValid(Player owner, long firstTick = 0) => timeSlots.IsValid(owner, firstTick) && condition?.IsValid(owner) != false;

    /// <param name="hook">The name of one of the methods that rules can override.</param>
    internal bool Changes(string hook) => Array.IndexOf(changes ??= FindChanges(), hook) >= 0;

    private string[] FindChanges()
        => [.. GetType().GetMethods().Where(method => method.IsVirtual && method.DeclaringType!.IsSubclassOf(typeof(CustomRule)))
            .Select(method => method.Name)];
}

/// <summary>A condition that a player has to meet before a rule applies.</summary>
public interface ICustomCondition
{
    bool IsValid(Player owner);
}
