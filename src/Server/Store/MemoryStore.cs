using Server.People;

namespace Server.Store;

/// <summary>Forgets everything when it ends: for tests and simulated people.</summary>
public sealed class MemoryStore : IStore
{
    private readonly Lock access = new();
    private readonly Dictionary<long, byte[]> documents = [];
    private readonly Dictionary<long, string> memories = [];
    private readonly Dictionary<string, long> keys = [];
    private readonly Dictionary<long, List<StoredLetter>> letters = [];
    private readonly List<RecordedMatch> matches = [];

    /// <summary>As a disk: then nothing new can be saved.</summary>
    public bool isFull { get; set; }

    /// <summary>Never.</summary>
    public event Action? Mended { add { } remove { } }

    public Seats seats { get; } = new(":memory:");
    public BoardEntries boardEntries { get; } = new(":memory:");
    public ChatLines chat { get; } = new(":memory:");

    public byte[]? Read(long person)
    {
        lock (access) return documents.GetValueOrDefault(person);
    }

    public string? ReadMemory(long person)
    {
        lock (access) return memories.GetValueOrDefault(person);
    }

    public long? Find(string key)
    {
        lock (access) return keys.TryGetValue(key, out var person) ? person : null;
    }

    public (string key, long person)[] ReadNames(string after, int most)
    {
        lock (access)
            return [.. keys.Where(key => Key.IsName(key.Key) && string.CompareOrdinal(key.Key, after) > 0)
                .OrderBy(key => key.Key, StringComparer.Ordinal).Take(most).Select(key => (key.Key, key.Value))];
    }

    public StoredLetter[] ReadLetters(long receiver)
    {
        lock (access) return letters.TryGetValue(receiver, out var waiting) ? [.. waiting] : [];
    }

    public Task Write(Change change)
    {
        if (isFull) return Task.FromException(new IOException("The disk is full"));
        lock (access)
        {
            if (Array.Find(change.newKeys, keys.ContainsKey) is { } taken) throw new KeyTakenException(taken);
            documents[change.person] = change.document;
            if (change.memory != null) memories[change.person] = change.memory;
            foreach (var key in change.oldKeys) keys.Remove(key);
            foreach (var key in change.newKeys) keys.Add(key, change.person);
            foreach (var letter in change.opened) letters[letter.receiver].Remove(letter);
            foreach (var letter in change.sent)
                if (!letters.TryAdd(letter.receiver, [letter])) letters[letter.receiver].Add(letter);
        }
        return Task.CompletedTask;
    }

    public Task Write(RecordedMatch match)
    {
        lock (access) matches.Insert(0, match);
        return Task.CompletedTask;
    }

    public RecordedMatch? FindMatch(long id)
    {
        lock (access) return matches.Find(match => match.id == id);
    }

    public RecordedMatch[] ReadMatches(long person)
    {
        lock (access) return [.. matches.Where(match => match.people.Contains(person)).Take(RecordedMatch.Remembered)];
    }

    public RecordedMatch[] ReadBestMatches(long since)
    {
        lock (access)
            return [.. matches.Where(match => match.time >= since && match.beatenRating != null).OrderByDescending(match => match.beatenRating)
                .Take(RecordedMatch.Remembered)];
    }

    /// <summary>All of them go with the store.</summary>
    public Task ForgetMatches(long person) => Task.CompletedTask;

    public IEnumerable<byte[]> ReadPeople()
    {
        lock (access) return [.. documents.Values];
    }

    public void Dispose()
    {
        seats.Dispose();
        boardEntries.Dispose();
        chat.Dispose();
    }
}
