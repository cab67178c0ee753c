using KX;

namespace VL2.Gameplay.Modules.Network;

/// <summary>The latest states of a match. A new one is written over one that nobody needs any more: that costs a copy and no memory.</summary>
internal sealed class StatesHistory(int capacity)
{
    private readonly CircularQueue<BattleState> states = new(capacity);
    private readonly Stack<BattleState> spare = [];

    /// <summary>All states that are kept, the latest last.</summary>
    public IEnumerable<BattleState> all => Enumerable.Range(0, states.Count).Select(i => states[i]);

    /// <summary>The tick of the newest state; -1 when there is none.</summary>
    public long newestTick => states.Count == 0 ? -1 : TickOf(states[^1]);

    /// <summary>The tick of the oldest state; -1 when there is none.</summary>
    public long oldestTick => states.Count == 0 ? -1 : TickOf(states[oldest]);

    /// <summary>The place of the oldest state that can be used. The one that is overwritten next counts as gone already.</summary>
    private int oldest => states.isFull ? 1 : 0;

    /// <summary>Keeps a copy of a state.</summary>
    public void Store(BattleState state)
    {
        if (states.isFull) spare.Push(states.Pop());
        var copy = spare.TryPop(out var old) ? old : new();
        copy.CopyFrom(state);
        states.Push(copy);
    }

    /// <summary>Keeps the state itself, which belongs to nobody else from now on.</summary>
    public void Take(BattleState state) => states.Push(state);

    /// <summary>The newest state that is no newer than this tick.</summary>
    public BattleState? FindClosestEntry(long maxTick)
    {
        for (var i = states.Count - 1; i >= oldest; i--)
            if (TickOf(states[i]) <= maxTick) return states[i];
        return null;
    }

    /// <summary>Forgets what comes after this tick.</summary>
    public void InvalidateEntriesAfterTick(long tick)
    {
        while (newestTick > tick) spare.Push(states.PopBack());
    }

    public void Clear() => InvalidateEntriesAfterTick(-1);

    private static long TickOf(BattleState state) => state.match.value.tick;
}
