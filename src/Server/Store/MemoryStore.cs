namespace Server.Store;

/// <summary>Forgets everything when it ends: for tests and simulated people.</summary>
public sealed class MemoryStore : IStore
{
    private readonly Lock access = new();
    private readonly Dictionary<long, byte[]> documents = [];
    private readonly Dictionary<string, long> keys = [];

    /// <summary>Never.</summary>
    public event Action? Mended { add { } remove { } }

    public byte[]? Read(long person)
    {
        lock (access) return documents.GetValueOrDefault(person);
    }

    public long? Find(string key)
    {
        lock (access) return keys.TryGetValue(key, out var person) ? person : null;
    }

    public Task Write(Change change)
    {
        lock (access)
        {
            documents[change.person] = change.document;
            foreach (var key in change.oldKeys) keys.Remove(key);
            foreach (var key in change.newKeys) keys.Add(key, change.person);
        }
        return Task.CompletedTask;
    }

    public void Dispose() { }
}
