namespace VL2.Gameplay.Scripts;

/// <summary>
/// Watches that between the ticks nothing but commands changes a match: neither what shows it nor who gives its orders. For tests,
/// since it looks at the whole state in each frame.
/// </summary>
public sealed class StateGuard(Battle battle)
{
    private ulong known = battle.currentState.GetFullHash();

    /// <summary>Throws when the state is no longer as the last tick or command has left it.</summary>
    internal void Check()
    {
        var before = known;
        Remember();
        if (known != before) throw new InvalidOperationException($"Something other than a command has changed the match before tick {battle.tick}");
    }

    internal void Remember() => known = battle.currentState.GetFullHash();
}
