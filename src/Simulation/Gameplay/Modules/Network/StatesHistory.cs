namespace VL2.Gameplay.Modules.Network;

/// <summary>The latest states of a match. The newest takes the place of the oldest: keeping one costs a copy and no memory.</summary>
internal sealed class StatesHistory(int capacity)
{
    private const long Empty = -1;

    private readonly (long tick, BattleState? state)[] entries = [.. Enumerable.Repeat((Empty, (BattleState?)null), capacity)];

    /// <summary>The entry that is overwritten next. It counts as gone already.</summary>
    private int current;

    public void Store(long tick, BattleState state)
    {
        ref var entry = ref entries[current];
        entry.tick = tick;
        (entry.state ??= new()).CopyFrom(state);
        current = After(current);
    }

    /// <summary>The newest state that is no newer than this tick.</summary>
    public BattleState? FindClosestEntry(long maxTick)
    {
        for (var i = Before(current); i != current && entries[i].tick != Empty; i = Before(i))
            if (entries[i].tick <= maxTick) return entries[i].state;
        return null;
    }

    /// <summary>-1 when there is none.</summary>
    public long GetOldestEntryTick()
    {
        for (var i = After(current); i != current; i = After(i))
            if (entries[i].tick != Empty) return entries[i].tick;
        return Empty;
    }

    /// <summary>Forgets what comes after this tick.</summary>
    public void InvalidateEntriesAfterTick(long tick)
    {
        for (var i = Before(current); entries[i].tick > tick; i = Before(i))
        {
            entries[i].tick = Empty;
            current = i;
        }
    }

    public void Clear()
    {
        for (var i = 0; i < capacity; i++) entries[i].tick = Empty;
        current = 0;
    }

    private int After(int entry) => entry + 1 == capacity ? 0 : entry + 1;

    private int Before(int entry) => entry == 0 ? capacity - 1 : entry - 1;
}
