namespace KX;

/// <summary>
/// One pool per type for the whole program, usable from any thread.
/// Objects come back as they were released: whoever takes one resets it.
/// </summary>
public static class ObjectPool<T> where T : new()
{
    private static ObjectPoolInternal<T> pool = CreatePool(1);

    public static T Get()
    {
        lock (pool) return pool.Get();
    }

    public static void Release(T toRelease)
    {
        lock (pool) pool.Release(toRelease);
    }

    public static void ResetAll()
    {
        lock (pool) pool.Reset();
    }

    /// <summary>Starts over with room for so many idle objects. Not while another thread uses this pool.</summary>
    public static void Allocate(int capacity) => pool = CreatePool(capacity);

    private static ObjectPoolInternal<T> CreatePool(int capacity) => new(() => new T(), capacity: capacity);
}
