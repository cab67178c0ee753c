namespace Server;

/// <summary>Lets those with the same key in one after another. It forgets keys that nobody waits with.</summary>
internal sealed class Queues<TKey> where TKey : notnull
{
    private readonly Dictionary<TKey, Place> places = [];

    /// <summary>Waits for those before. Whoever disposes the place lets the next one in.</summary>
    public async ValueTask<IDisposable> Enter(TKey key)
    {
        Place? place;
        lock (places)
        {
            if (!places.TryGetValue(key, out place)) places.Add(key, place = new Place(this, key));
            place.visitors++;
        }
        await place.door.WaitAsync();
        return place;
    }

    private sealed class Place(Queues<TKey> queues, TKey key) : IDisposable
    {
        public readonly SemaphoreSlim door = new(1);
        public int visitors;

        public void Dispose()
        {
            lock (queues.places)
                if (--visitors == 0) queues.places.Remove(key);
            door.Release();
        }
    }
}
