namespace KX;

/// <summary>Sets for a moment's work, lent as a <see cref="ListPool{T}"/> lends lists.</summary>
public static class HashSetPool<T>
{
    /// <inheritdoc cref="ListPool{T}.Get()"/>
    public static PooledSet<T> Get()
    {
        var set = Idle<PooledSet<T>>.Take();
        set.isLent = true;
        return set;
    }
}

/// <summary>A set that belongs to whoever took it from a <see cref="HashSetPool{T}"/>, until the end of their block.</summary>
public sealed class PooledSet<T> : HashSet<T>, IDisposable
{
    internal bool isLent { get; set; }

    /// <inheritdoc cref="PooledList{T}.Dispose"/>
    public void Dispose()
    {
        if (!isLent) return;
        isLent = false;
        Clear();
        Idle<PooledSet<T>>.GiveBack(this);
    }
}
