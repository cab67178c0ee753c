namespace KX.Callbacks;

/// <summary>
/// Shows which lists of callbacks are alive, and where they were made. Each has a numbered slot; a freed slot
/// is used again. For any thread.
/// </summary>
public static class CallbackTable
{
    /// <summary>Room from the start; the table grows past it.</summary>
    public const int MAX_CALLBACKS_COUNT = 4096;

    private static readonly List<CallbackHolderBase?> holders = new(MAX_CALLBACKS_COUNT);
    private static readonly Stack<int> freeIndexes = new(MAX_CALLBACKS_COUNT);
    private static readonly Lock locker = new();

    public static int Count
    {
        get
        {
            lock (locker) return holders.Count - freeIndexes.Count;
        }
    }

    /// <summary>Makes a list with the callback, or an empty one, and returns its slot.</summary>
    public static int Register<TCallback>(TCallback? callback) where TCallback : Delegate
    {
        var holder = new CallbackHolder<TCallback>(callback);
        lock (locker)
        {
            if (freeIndexes.TryPop(out var idx))
            {
                holders[idx] = holder;
                return idx;
            }
            holders.Add(holder);
            return holders.Count - 1;
        }
    }

    /// <summary>Once for each registration.</summary>
    public static void Unregister(int idx)
    {
        lock (locker)
        {
            holders[idx] = null;
            freeIndexes.Push(idx);
        }
    }

    /// <summary>Null for a free slot.</summary>
    public static CallbackHolderBase? GetHolder(int idx)
    {
        lock (locker) return holders[idx];
    }

    /// <summary>The call stacks that made more than one of the lists alive, the busiest first.</summary>
    public static Dictionary<string, int> Analyze()
    {
        lock (locker)
        {
            return holders.OfType<CallbackHolderBase>()
                .CountBy(holder => holder.stackTrace)
                .Where(made => made.Value > 1)
                .OrderByDescending(made => made.Value)
                .ToDictionary();
        }
    }
}
