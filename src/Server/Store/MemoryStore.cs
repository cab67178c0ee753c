namespace Server.Store;

/// <summary>Forgets everything when it ends: for tests and simulated people.</summary>
public sealed class MemoryStore : IStore
{
    private readonly Lock access = new();
    private readonly Dictionary<long, byte[]> documents = [];
    private readonly Dictionary<string, long> keys = [];
    private readonly Dictionary<(long person, string press), string> answers = [];

    public byte[]? Read(long person)
    {
        lock (access) return documents.GetValueOrDefault(person);
    }

    public string? ReadAnswer(long person, string press)
    {
        lock (access) return answers.GetValueOrDefault((person, press));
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
            if (change is { press: { } press, answer: { } answer }) answers[(change.person, press)] = answer;
        }
        return Task.CompletedTask;
    }

    public void Dispose() { }
}
