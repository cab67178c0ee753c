namespace Server;

/// <summary>Lets those with the same key in one after another. It forgets keys that nobody uses any more.</summary>
internal sealed class KeyLocks<TKey> where TKey : notnull
{
    private readonly Dictionary<TKey, Place> places = [];

    /// <summary>The last visit of the caller.</summary>
    private readonly AsyncLocal<Visit?> visit = new();

    /// <summary>Waits for those who have come before. Whoever disposes the visit lets the next one in.</summary>
    /// <exception cref="InvalidOperationException">
    /// The caller is inside already. If two of them asked for each other's place, both would wait for ever.
    /// </exception>
    public ValueTask<IDisposable> Enter(TKey key) // not asynchronous itself, or the caller wouldn't keep the visit
    {
        if (visit.Value is { isOver: false }) throw new InvalidOperationException($"Whoever is inside can't wait for {key}");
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
