using KX;

namespace VL2.Extensions;

/// <summary>
/// The match's short-lived objects, kept for reuse by a type as their key. The one idle for longest is handed out first.
/// A key without a pool gets new objects that are not taken back.
/// </summary>
public static class Pool
{
    /// <summary>Each thread has its own, so that matches can run side by side.</summary>
    [ThreadStatic]
    private static Registries? registries;

    private static Registries Own => registries ??= new Registries();

    private sealed class Registries
    {
        /// <summary>The idle items of each pooled key.</summary>
        public readonly SimpleDictionary<Type, Queue<IPoolItem>> objectLookup = [];

        /// <summary>The last number given to an item of each pooled key.</summary>
        public readonly SimpleDictionary<Type, int> objectLookupCounters = [];

        /// <summary>The key of every item that a pool has handed out, also after its return: removing it would cost a search.</summary>
        public readonly OrderedDictionary<IPoolItem, Type> prefabLookup = [];

        /// <summary>Everything that was spawned for a key.</summary>
        public readonly SimpleDictionary<Type, List<IPoolItem>> allLookup = [];
    }

    /// <summary>Does nothing for a key that has a pool.</summary>
    public static void CreatePool<T>(Type? key, int capacity) where T : class, IPoolItem, new()
    {
        if (key == null || Own.objectLookup.ContainsKey(key)) return;
        Own.objectLookup.Add(key, new Queue<IPoolItem>());
        Own.objectLookupCounters.Add(key, 0);

        var items = new List<T?>();
        for (var i = 0; i < capacity; i++) items.Add(Spawn<T>(key));
        foreach (var item in items) Recycle(item);
    }

    /// <summary>None without a key.</summary>
    public static T? Spawn<T>(Type? key) where T : class, IPoolItem, new()
    {
        if (key == null) return null;
        var item = Own.objectLookup.TryGetValue(key, out var idle) ? HandOut<T>(key, idle) : Create<T>();
        AddToAll(key, item);
        return item;
    }

    /// <summary>Takes an item back. A second time changes nothing.</summary>
    public static void Recycle<T>(T? obj) where T : class, IPoolItem
    {
        if (obj == null) return;
        if (obj.inPool && Own.prefabLookup.TryGetValue(obj, out var key)) Own.objectLookup[key].Enqueue(obj);
        obj.inPool = false;
    }

    public static void RecycleAll(Type? key)
    {
        if (key == null || !Own.allLookup.TryGetValue(key, out var all)) return;
        foreach (var item in all) Recycle(item);
    }

    /// <summary>Forgets what was spawned for the key, so that <see cref="RecycleAll"/> leaves it alone.</summary>
    public static void ClearPool(Type? key)
    {
        if (key != null && Own.allLookup.TryGetValue(key, out var all)) all.Clear();
    }

    /// <summary>The number of idle items.</summary>
    public static int Count(Type key) => Own.objectLookup.TryGetValue(key, out var idle) ? idle.Count : 0;

    public static void AddToAll<T>(Type key, T item) where T : class, IPoolItem
    {
        var all = Own.allLookup.GetOrCreateValue(key);
        if (!all.Contains(item)) all.Add(item);
    }

    /// <summary>Forgets every pool. Items in use stay valid, but are not taken back.</summary>
    public static void Clear() => registries = null;

    private static T HandOut<T>(Type key, Queue<IPoolItem> idle) where T : class, IPoolItem, new()
    {
        // Cast before taking, so that an item asked for as the wrong type stays where it is.
        var item = idle.TryPeek(out var oldest) ? (T)oldest : Create<T>();
        if (oldest != null) idle.Dequeue();

        item.inPool = true;
        if (item.poolIndex == 0) item.poolIndex = ++Own.objectLookupCounters[key];
        item.OnNewPool();
        Own.prefabLookup[item] = key;
        return item;
    }

    private static T Create<T>() where T : class, IPoolItem, new()
    {
        var item = new T();
        WeakReferenceInfo.Register(item, withStack: false, withExtraInfo: true);
        return item;
    }
}
