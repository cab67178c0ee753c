namespace KX;

/// <summary>
/// A pool of lists for short use, which avoids garbage: <c>using var parts = ListPool&lt;Part&gt;.Get();</c>. Disposing of a list clears it and
/// returns it to the pool.
/// </summary>
public static class ListPool<T>
{
    /// <summary>An empty list.</summary>
    public static PooledList<T> Get()
    {
        var list = Idle<PooledList<T>>.Take();
        list.isRented = true;
        return list;
    }

    /// <summary>Returns a list with a copy of the items, to iterate over a collection that changes meanwhile.</summary>
    public static PooledList<T> Get(IEnumerable<T> items)
    {
        var list = Get();
        list.AddRange(items);
        return list;
    }
}
