namespace KX;

/// <summary>
/// Lists for a moment's work, which leave no garbage: <c>using var parts = ListPool&lt;Part&gt;.Get();</c>. At the end of its block a list goes
/// back, and keeps nothing but its room.
/// </summary>
public static class ListPool<T>
{
    /// <summary>An empty one.</summary>
    public static PooledList<T> Get()
    {
        var list = Idle<PooledList<T>>.Take();
        list.isLent = true;
        return list;
    }

    /// <summary>A copy, for whoever goes through something that changes meanwhile.</summary>
    public static PooledList<T> Get(IEnumerable<T> items)
    {
        var list = Get();
        list.AddRange(items);
        return list;
    }
}
