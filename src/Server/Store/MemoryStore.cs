using Server.People;

namespace Server.Store;

/// <summary>A store in memory, for tests and tools. It writes nothing to the disk.</summary>
public sealed class MemoryStore : IStore
{
    private readonly Lock mutex = new();
    private readonly Dictionary<long, byte[]> documents = [];
    private readonly Dictionary<long, string> memories = [];
    private readonly Dictionary<string, long> keys = [];
    private readonly Dictionary<long, List<StoredLetter>> letters = [];
    private readonly List<RecordedMatch> matches = [];

    /// <summary>Whether saving fails, as on a full disk.</summary>
    public bool isFull { get; set; }

    /// <summary>Awaited by <see cref="Read"/> and <see cref="Find"/>, to simulate a slow or unavailable database.</summary>
    public Func<Task> simulatedDelay { get; set; } = () => Task.CompletedTask;

    /// <summary>Never raised.</summary>
    public event Action? Repaired { add { } remove { } }

    private readonly ContestStore leagues = new(":memory:");
    private readonly LeaderboardStore leaderboards = new(":memory:");
    private readonly ChatStore chatStore = new(":memory:");

    public IContestStore contestStore => leagues;
    public ILeaderboardStore leaderboardStore => leaderboards;
    public IChatStore chat => chatStore;
    public IAttemptCounters passwordAttempts { get; } = new AttemptCounters();
    public IAttemptCounters codeAttempts { get; } = new AttemptCounters();

    public async ValueTask<byte[]?> Read(long person)
    {
        byte[]? document;
        lock (mutex) document = documents.GetValueOrDefault(person);
        await simulatedDelay().ConfigureAwait(false);
        return document;
    }

    public ValueTask<byte[]?> ReadIfChanged(long person, int version)
    {
        lock (mutex)
            return new(PersonSerializer.ReadVersion(documents[person]) != version || letters.GetValueOrDefault(person) is { Count: > 0 }
                ? documents[person] : null);
    }

    public ValueTask<string?> ReadMemory(long person)
    {
        lock (mutex) return new(memories.GetValueOrDefault(person));
    }

    public async ValueTask<long?> Find(string key)
    {
        await simulatedDelay().ConfigureAwait(false);
        lock (mutex) return keys.TryGetValue(key, out var person) ? person : null;
    }

    public ValueTask<(string key, long person)[]> ReadNames(string after, int max)
    {
        lock (mutex)
            return new([.. keys.Where(key => Key.IsName(key.Key) && string.CompareOrdinal(key.Key, after) > 0)
                .OrderBy(key => key.Key, StringComparer.Ordinal).Take(max).Select(key => (key.Key, key.Value))]);
    }

    public ValueTask<StoredLetter[]> ReadLetters(long receiver)
    {
        lock (mutex) return new(letters.TryGetValue(receiver, out var waiting) ? [.. waiting] : []);
    }

    public Task Write(Change change)
    {
        if (isFull) return Task.FromException(new IOException("The disk is full"));
        lock (mutex)
        {
            if (documents.TryGetValue(change.person, out var before) && PersonSerializer.ReadVersion(before) != change.before)
                throw new OutdatedException(change.person);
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
        if (isFull) return Task.FromException(new IOException("The disk is full"));
        lock (mutex) matches.Insert(0, match);
        return Task.CompletedTask;
    }

    public ValueTask<RecordedMatch?> FindMatch(long id)
    {
        lock (mutex) return new(matches.Find(match => match.id == id));
    }

    public ValueTask<RecordedMatch[]> ReadMatches(long person)
    {
        lock (mutex) return new([.. matches.Where(match => match.people.Contains(person)).Take(RecordedMatch.Remembered)]);
    }

    public ValueTask<RecordedMatch[]> ReadBestMatches(long since)
    {
        lock (mutex)
            return new([.. matches.Where(match => match.time >= since && match.beatenRating != null).OrderByDescending(match => match.beatenRating)
                .Take(RecordedMatch.Remembered)]);
    }

    /// <summary>Does nothing, since all matches are lost with the store.</summary>
    public Task DeleteMatches(long person) => Task.CompletedTask;

    public IEnumerable<byte[]> ReadPeople()
    {
        lock (mutex) return [.. documents.Values];
    }

    public void Dispose()
    {
        leagues.Dispose();
        leaderboards.Dispose();
        chatStore.Dispose();
    }
}
