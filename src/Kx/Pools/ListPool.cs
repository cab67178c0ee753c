namespace KX;

/// <summary>
/// Lists for a moment's work, which leave no garbage: <c>using var parts = ListPool&lt;Part&gt;.Get();</c>. At the end of its block a list goes
/// back, and keeps nothing but its room. Each thread has its own lists, so that matches that run side by side don't wait for each other.
/// </summary>
public static class ListPool<T>
{
    [ThreadStatic]
    private static Stack<PooledList<T>>? idle;

    /// <summary>An empty one.</summary>
    public static PooledList<T> Get()
    {
        if (idle?.TryPop(out var list) != true) list = new();
        list!.isLent = true;
        return list;
    }

    /// <summary>A copy, for whoever goes through something that changes meanwhile.</summary>
    public static PooledList<T> Get(IEnumerable<T> items)
    {
        var list = Get();
        list.AddRange(items);
        return list;
    }

    internal static void Release(PooledList<T> list) => (idle ??= []).Push(list);
}
