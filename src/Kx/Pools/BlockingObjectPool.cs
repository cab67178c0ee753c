namespace KX;

/// <summary>A pool of its owner's own, shared between threads. Never waits: with none idle it makes a new object.</summary>
public sealed class BlockingObjectPool<T> where T : class, new()
{
    private readonly ObjectPoolInternal<T> pool = new(() => new T());

    public T Get()
    {
        lock (pool) return pool.Get();
    }

    /// <summary>Takes the object back and clears the caller's variable, so that it can't be given back twice.</summary>
    public void Release(ref T? toRelease)
    {
        if (toRelease == null) return;
        lock (pool) pool.Release(toRelease);
        toRelease = null;
    }

    public void ResetAll()
    {
        lock (pool) pool.Reset();
    }
}
