using VL2.Gameplay;

namespace VL2.Database;

/// <summary>
/// A rule that changes something in a match for the player who has it. Subclasses override only the hooks that they need. All matches share the rule
/// objects, so whatever changes during a match must be stored in the state of that match.
/// </summary>
public abstract partial class CustomRule
{
    private string[]? changes;

    /// <summary>When the rule applies. Without entries, only the <see cref="condition"/> matters.</summary>
    public TimeSlots timeSlots;

    /// <summary>A condition that also has to hold; null for none.</summary>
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

/// <summary>A condition that has to hold for a rule to apply to a player.</summary>
public interface ICustomCondition
{
    bool IsValid(Player owner);
}
