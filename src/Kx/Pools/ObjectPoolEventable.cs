namespace KX;

/// <summary>Like <see cref="ObjectPool{T}"/>, for objects that are told when they are handed out and taken back.</summary>
public static class ObjectPoolEventable<T> where T : IObjectPoolItem, new()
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

    /// <summary>Starts over with room for so many idle objects. Not while another thread uses this pool.</summary>
    public static void Allocate(int capacity) => pool = CreatePool(capacity);

    private static ObjectPoolInternal<T> CreatePool(int capacity)
        => new(() => new T(), item => item.OnPoolGet(), item => item.OnPoolRelease(), capacity);
}
