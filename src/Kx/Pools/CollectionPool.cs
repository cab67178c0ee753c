namespace KX;

/// <summary>
/// Lends empty collections and takes them back, from any thread. A collection keeps the room it grew to.
/// Release each once, and don't touch it afterwards.
/// </summary>
public abstract class CollectionPool<TCollection, TItem> : ListPoolBase
    where TCollection : class, ICollection<TItem>, new()
{
    private static CollectionPool<TCollection, TItem>? instance;

    private readonly ObjectPoolInternal<TCollection> listPool = new(() => new TCollection());

    public static TCollection Get()
    {
        var store = GetPoolInstance().listPool;
        lock (store) return store.Get();
    }

    public static void Release(TCollection? list)
    {
        var store = GetPoolInstance().listPool;
        if (list == null) return;
        list.Clear();
        lock (store) store.Release(list);
    }

    /// <summary>Also clears the caller's variable, so that it can't be released twice.</summary>
    public static void Release(ref TCollection? list)
    {
        Release(list);
        list = null;
    }

    public static void ReleaseAll() => instance?.Reset();

    protected override void Reset()
    {
        instance = null;
        lock (listPool) listPool.Reset();
    }

    private static CollectionPool<TCollection, TItem> GetPoolInstance() => instance ?? CreatePoolInstance();

    private static CollectionPool<TCollection, TItem> CreatePoolInstance()
    {
        lock (allocatedPools)
        {
            if (instance is { } existing) return existing;
            var created = new Pool();
            allocatedPools.Add(created);
            return instance = created;
        }
    }

    private sealed class Pool : CollectionPool<TCollection, TItem>;
}
