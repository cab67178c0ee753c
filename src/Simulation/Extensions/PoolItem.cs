namespace VL2.Extensions;

/// <summary>The usual base of pooled objects. Its own type is the key of its pool.</summary>
public class PoolItem : IPoolItem
{
    public bool inPool { get; set; }
    public int poolIndex { get; set; }

    public virtual void OnNewPool() { }

    public static void CreatePool<T>(int capacity) where T : class, IPoolItem, new() => Pool.CreatePool<T>(typeof(T), capacity);

    /// <summary>Makes the pool first if there is none.</summary>
    public static T Spawn<T>(int capacity) where T : class, IPoolItem, new()
    {
        CreatePool<T>(capacity);
        return Pool.Spawn<T>(typeof(T))!;
    }
}
