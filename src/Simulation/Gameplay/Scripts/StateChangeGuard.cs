namespace VL2.Gameplay.Scripts;

/// <summary>
/// Checks that only commands change the state of a match between ticks. For tests only, since it hashes the whole state in each frame.
/// </summary>
public sealed class StateChangeGuard(Battle battle)
{
    private ulong knownHash = battle.currentState.GetFullHash();

    /// <summary>Throws if the state has changed since the last tick or command.</summary>
    internal void Check()
    {
        var before = knownHash;
        Remember();
        if (knownHash != before)
            throw new InvalidOperationException($"Something other than a command has changed the match before tick {battle.tick}");
    }

    internal void Remember() => knownHash = battle.currentState.GetFullHash();
}
