using KX;

namespace VL2.Gameplay.Modules.Network;

/// <summary>The latest states of a match. Their memory is reused, so that storing one only costs a copy.</summary>
internal sealed class StatesHistory(int capacity)
{
    private readonly CircularQueue<BattleState> states = new(capacity);
    private readonly Stack<BattleState> spare = [];

    /// <summary>All stored states, newest last.</summary>
    public IEnumerable<BattleState> all => Enumerable.Range(0, states.Count).Select(i => states[i]);

    /// <summary>The tick of the newest state; -1 when there is none.</summary>
    public long newestTick => states.Count == 0 ? -1 : TickOf(states[^1]);

    /// <summary>The tick of the oldest usable state; -1 when there is none.</summary>
    public long oldestTick => states.Count == 0 ? -1 : TickOf(states[oldest]);

    /// <summary>
    /// The index of the oldest usable state. When the queue is full, its first state doesn't count, since the next state to be stored will replace
    /// it.
    /// </summary>
    private int oldest => states.isFull ? 1 : 0;

    /// <summary>Stores a copy of a state.</summary>
    public void Store(BattleState state)
    {
        if (states.isFull) spare.Push(states.Pop());
        var copy = spare.TryPop(out var old) ? old : new();
        copy.CopyFrom(state);
        states.Push(copy);
    }

    /// <summary>Stores the state itself, which the caller must no longer use.</summary>
    public void Take(BattleState state) => states.Push(state);

    /// <summary>The newest state at or before this tick.</summary>
    public BattleState? FindClosestEntry(long maxTick)
    {
        for (var i = states.Count - 1; i >= oldest; i--)
            if (TickOf(states[i]) <= maxTick) return states[i];
        return null;
    }

    /// <summary>Removes all states after this tick.</summary>
    public void InvalidateEntriesAfterTick(long tick)
    {
        while (newestTick > tick) spare.Push(states.PopBack());
    }

    public void Clear() => InvalidateEntriesAfterTick(-1);

    private static long TickOf(BattleState state) => state.match.value.tick;
}
