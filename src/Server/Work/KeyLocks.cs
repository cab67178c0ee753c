namespace Server;

/// <summary>Asynchronous locks, one for each key. Keys that nobody uses any more are removed.</summary>
internal sealed class KeyLocks<TKey> where TKey : notnull
{
    private readonly Dictionary<TKey, KeyLock> places = [];

    /// <summary>The last lock that the caller has entered.</summary>
    private readonly AsyncLocal<LockHolder?> visit = new();

    /// <summary>Waits for earlier callers with the same key. Disposing the result lets the next one in.</summary>
    /// <exception cref="InvalidOperationException">
    /// The caller already holds a lock. If it waited for another one, two callers could wait for each other forever.
    /// </exception>
    public ValueTask<IDisposable> Enter(TKey key) // an async method couldn't set "visit" for its caller
    {
        if (visit.Value is { isOver: false })
            throw new InvalidOperationException($"A caller that already holds a lock can't wait for another one: {key}");
        KeyLock? keyLock;
        lock (places)
        {
            if (!places.TryGetValue(key, out keyLock)) places.Add(key, keyLock = new KeyLock(this, key));
            keyLock.users++;
        }
        visit.Value = new LockHolder(keyLock);
        return visit.Value.Begin();
    }

    private sealed class KeyLock(KeyLocks<TKey> locks, TKey key)
    {
        public readonly SemaphoreSlim semaphore = new(1);
        public int users;

        public void Leave()
        {
            lock (locks.places)
                if (--users == 0) locks.places.Remove(key);
            semaphore.Release();
        }
    }

    private sealed class LockHolder(KeyLock keyLock) : IDisposable
    {
        public bool isOver { get; private set; }

        public async ValueTask<IDisposable> Begin()
        {
            await keyLock.semaphore.WaitAsync();
            return this;
        }

        public void Dispose()
        {
            isOver = true;
            keyLock.Leave();
        }
    }
}
