namespace Server;

/// <summary>Asynchronous locks, one for each key. Keys that nobody uses any more are removed.</summary>
internal sealed class KeyLocks<TKey> where TKey : notnull
{
    private readonly Dictionary<TKey, Place> places = [];

    /// <summary>The last lock that the caller has entered.</summary>
    private readonly AsyncLocal<Visit?> visit = new();

    /// <summary>Waits for earlier callers with the same key. Disposing the result lets the next one in.</summary>
    /// <exception cref="InvalidOperationException">
    /// The caller already holds a lock. If it waited for another one, two callers could wait for each other forever.
    /// </exception>
    public ValueTask<IDisposable> Enter(TKey key) // an async method couldn't set "visit" for its caller
    {
        if (visit.Value is { isOver: false })
            throw new InvalidOperationException($"A caller that already holds a lock can't wait for another one: {key}");
        Place? place;
        lock (places)
        {
            if (!places.TryGetValue(key, out place)) places.Add(key, place = new Place(this, key));
            place.visitors++;
        }
        visit.Value = new Visit(place);
        return visit.Value.Begin();
    }

    private sealed class Place(KeyLocks<TKey> locks, TKey key)
    {
        public readonly SemaphoreSlim door = new(1);
        public int visitors;

        public void Leave()
        {
            lock (locks.places)
                if (--visitors == 0) locks.places.Remove(key);
            door.Release();
        }
    }

    private sealed class Visit(Place place) : IDisposable
    {
        public bool isOver { get; private set; }

        public async ValueTask<IDisposable> Begin()
        {
            await place.door.WaitAsync();
            return this;
        }

        public void Dispose()
        {
            isOver = true;
            place.Leave();
        }
    }
}
