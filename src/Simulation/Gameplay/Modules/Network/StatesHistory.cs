namespace VL2.Gameplay.Modules.Network;

/// <summary>The latest states of a match. The newest takes the place of the oldest: keeping one costs a copy and no memory.</summary>
internal sealed class StatesHistory(int capacity)
{
    private readonly BattleState?[] states = new BattleState?[capacity];

    /// <summary>The place of the next state.</summary>
    private int next;
    private int count;

    /// <summary>-1 when there is none.</summary>
    public long newestTick => count == 0 ? -1 : TickOf(Get(1));

    /// <summary>-1 when there is none.</summary>
    public long oldestTick => count == 0 ? -1 : TickOf(Get(reachable));

    /// <summary>So many can be found: the one that is overwritten next counts as gone already.</summary>
    private int reachable => int.Min(count, capacity - 1);

    public void Store(BattleState state)
    {
        (states[next] ??= new()).CopyFrom(state);
        next = (next + 1) % capacity;
        count = int.Min(count + 1, capacity);
    }

    /// <summary>The newest state that is no newer than this tick.</summary>
    public BattleState? FindClosestEntry(long maxTick)
    {
        for (var age = 1; age <= reachable; age++)
            if (TickOf(Get(age)) <= maxTick) return Get(age);
        return null;
    }

    /// <summary>Forgets what comes after this tick.</summary>
    public void InvalidateEntriesAfterTick(long tick)
    {
        while (newestTick > tick)
        {
            next = (next - 1 + capacity) % capacity;
            count--;
        }
    }

    public void Clear() => count = 0;

    /// <param name="age">1 for the newest.</param>
    private BattleState Get(int age) => states[(next - age + capacity) % capacity]!;

    private static long TickOf(BattleState state) => state.match.value.tick;
}
