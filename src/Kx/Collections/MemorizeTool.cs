namespace KX;

public static class MemorizeTool
{
    /// <summary>Makes a function that finds each answer only once. They stay as long as the function does.</summary>
    public static Func<TKey, TData> Create<TKey, TData>(Func<TKey, TData> factory) where TKey : notnull
    {
        var known = new Dictionary<TKey, TData>();
        return key => known.TryGetValue(key, out var data) ? data : known[key] = factory(key);
    }
}
