namespace KX;

/// <summary>A pool of sets for short use, like <see cref="ListPool{T}"/>.</summary>
public static class HashSetPool<T>
{
    /// <summary>An empty set.</summary>
    public static PooledSet<T> Get()
    {
        var set = Idle<PooledSet<T>>.Take();
        set.isRented = true;
        return set;
    }
}

/// <summary>A set from the <see cref="HashSetPool{T}"/>. Disposing of it returns it to the pool.</summary>
public sealed class PooledSet<T> : HashSet<T>, IDisposable
{
    internal bool isRented { get; set; }

    /// <summary>Returns the set to the pool. Further calls have no effect: otherwise two callers would get the same set.</summary>
    public void Dispose()
    {
        if (!isRented) return;
        isRented = false;
        Clear();
        Idle<PooledSet<T>>.Return(this);
    }
}
