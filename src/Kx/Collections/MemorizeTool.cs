namespace KX;

public static class MemorizeTool
{
    /// <summary>Wraps a function in a cache, which lives as long as the returned function.</summary>
    public static Func<TKey, TData> Create<TKey, TData>(Func<TKey, TData> factory) where TKey : notnull
    {
        var known = new Dictionary<TKey, TData>();
        return key => known.TryGetValue(key, out var data) ? data : known[key] = factory(key);
    }
}
