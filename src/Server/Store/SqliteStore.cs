using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using System.Threading.Channels;
using KX.Engine;

namespace Server.Store;

/// <summary>
/// Stores people in a file, and copies this file now and then while they play. If the file turns out to be damaged, it is created again from
/// everything that can still be read in it and in the copy.
/// </summary>
public sealed class SqliteStore : IStore
{
    /// <summary>The maximum number of changes that are saved together. Each commit waits for the disk, whether it saves one or hundreds.</summary>
    private const int ChangesAtOnce = 500;

    /// <summary>How many documents are read at once when all of them are needed. Other calls can read in between.</summary>
    private const int PeopleAtOnce = 50;

    private static readonly TimeSpan beforeCopies = TimeSpan.FromSeconds(1), betweenCopies = TimeSpan.FromSeconds(10);

    /// <summary>
    /// The pause after a copy is at least this many times as long as the copy took, so that copying doesn't slow down large stores.
    /// </summary>
    private const int PauseAfterCopy = 50;

    private const long MaxMatchBytes = 200_000_000;

    private readonly PeopleFileBackup files;
    private readonly MatchArchive matches;
    private readonly ContestStore leagues;
    private readonly LeaderboardStore leaderboards;
    private readonly ChatStore chatStore;
    private readonly Channel<Saving> savings = Channel.CreateUnbounded<Saving>(new UnboundedChannelOptions { SingleReader = true });
    private readonly CancellationTokenSource end = new();
    private readonly Task saving, copying;

    // If both locks are needed, the one for writing comes first.
    private readonly Lock writing = new(), reading = new();
    private PeopleFile writer, reader;

    /// <summary>False after damage was found in the file of people. The next call then repairs the file first.</summary>
    private volatile bool isOpen;

    private volatile bool hasChanged = true;

    /// <summary>Why the last copy failed; null if it was written. This was already logged, and isn't logged again.</summary>
    private string? copyError;

    public event Action? Repaired;

    public IContestStore contestStore => leagues;
    public ILeaderboardStore leaderboardStore => leaderboards;
    public IChatStore chat => chatStore;
    public IAttemptCounters passwordAttempts { get; } = new AttemptCounters();
    public IAttemptCounters codeAttempts { get; } = new AttemptCounters();

    /// <param name="folder">No other store may use it at the same time.</param>
    public SqliteStore(string folder)
    {
        files = new PeopleFileBackup(folder);
        matches = new MatchArchive(Path.Combine(folder, "matches.db"), MaxMatchBytes);
        leagues = new ContestStore(Path.Combine(folder, "leagues.db"));
        leaderboards = new LeaderboardStore(Path.Combine(folder, "boards.db"));
        chatStore = new ChatStore(Path.Combine(folder, "chat.db"));
        OpenPeople();
        saving = Task.Run(SaveAll);
        copying = Task.Run(CopyNowAndThen);
    }

    public ValueTask<byte[]?> Read(long person) => new(Read(file => file.ReadDocument(person)));

    /// <summary>Always null, since no other server uses these files.</summary>
    public ValueTask<byte[]?> ReadIfChanged(long person, int version) => default;

    public ValueTask<string?> ReadMemory(long person) => new(Read(file => file.ReadMemory(person)));

    public ValueTask<long?> Find(string key) => new(Read(file => file.Find(key)));

    public ValueTask<(string key, long person)[]> ReadNames(string after, int max) => new(Read(file => file.ReadNames(after, max)));

    public ValueTask<StoredLetter[]> ReadLetters(long receiver) => new(Read(file => file.ReadLetters(receiver)));

    public Task Write(Change change)
    {
        var saving = new Saving(change);
        return savings.Writer.TryWrite(saving) ? saving.done.Task : throw new ObjectDisposedException(nameof(SqliteStore));
    }

    public Task Write(RecordedMatch match) => matches.Add(match);

    public ValueTask<RecordedMatch?> FindMatch(long id) => new(matches.Find(id));

    public ValueTask<RecordedMatch[]> ReadMatches(long person) => new(matches.FindOf(person));

    public ValueTask<RecordedMatch[]> ReadBestMatches(long since) => new(matches.FindBest(since));

    public Task DeleteMatches(long person) => matches.DeletePlayer(person);

    public IEnumerable<byte[]> ReadPeople()
    {
        var last = 0L;
        while (Read(file => file.ReadDocumentsAfter(last, PeopleAtOnce)) is [.., (var id, _)] next)
        {
            foreach (var (_, document) in next) yield return document;
            last = id;
        }
    }

    /// <summary>Finishes saving, and closes all files.</summary>
    public void Dispose()
    {
        savings.Writer.TryComplete();
        end.Cancel();
        Task.WaitAll(saving, copying);
        writer.Dispose();
        reader.Dispose();
        matches.Dispose();
        leagues.Dispose();
        leaderboards.Dispose();
        chatStore.Dispose();
        end.Dispose();
    }

    private T Read<T>(Func<PeopleFile, T> read)
    {
        try
        {
            return Use(reading, () => read(reader));
        }
        catch (Exception error) when (SqliteFile.IsDamage(error))
        {
            Close(error);
        }
        return Use(reading, () => read(reader));
    }

    private async Task SaveAll()
    {
        var batch = new List<Saving>();
        while (await savings.Reader.WaitToReadAsync())
        {
            while (batch.Count < ChangesAtOnce && savings.Reader.TryRead(out var next)) batch.Add(next);
            Save(batch);
            batch.Clear();
        }
    }

    private void Save(List<Saving> batch)
    {
        try
        {
            Use(writing, () =>
            {
                writer.Save(batch.Select(saving => saving.change));
                return true;
            });
            hasChanged = true;
            foreach (var saving in batch) saving.done.SetResult();
        }
        catch (Exception error)
        {
            if (SqliteFile.IsDamage(error)) Close(error);
            // A bad change must not affect the others, so each is now saved alone. The two errors below mean that a damaged file can't be repaired
            // now: each change would only try that again.
            if (batch.Count > 1 && error is not (IOException or UnauthorizedAccessException))
            {
                foreach (var saving in batch) Save([saving]);
                return;
            }
            var isRefused = error is KeyTakenException or OutdatedException;
            var explained = isRefused ? error : new IOException("The server can't save changes: " + error.Message, error);
            foreach (var saving in batch) saving.done.SetException(explained);
        }
    }

    private async Task CopyNowAndThen()
    {
        var pause = beforeCopies;
        while (true)
        {
            await Task.Delay(pause, end.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            if (end.IsCancellationRequested) return;
            var start = Stopwatch.GetTimestamp();
            if (hasChanged) Copy();
            var enough = PauseAfterCopy * Stopwatch.GetElapsedTime(start);
            pause = enough > betweenCopies ? enough : betweenCopies;
        }
    }

    private void Copy()
    {
        hasChanged = false;
        try
        {
            files.Copy();
            copyError = null;
        }
        catch (Exception error)
        {
            if (error.Message != copyError) Log.Warning("The backup copy of people.db can't be written: " + error.Message);
            copyError = error.Message;
            if (SqliteFile.IsDamage(error)) Close(error);
            else hasChanged = true; // so that the copy is tried again, even if nobody plays meanwhile
        }
    }

    private void Close(Exception damage)
    {
        Log.Error("people.db, the file with all players, is damaged", damage);
        isOpen = false;
    }

    /// <param name="mutex">The lock for reading, or the one for writing.</param>
    private T Use<T>(Lock mutex, Func<T> use)
    {
        while (true)
        {
            lock (mutex)
                if (isOpen) return use();
            Repair();
        }
    }

    private void Repair()
    {
        lock (writing)
            lock (reading)
            {
                if (isOpen) return;
                writer.Dispose();
                reader.Dispose();
                OpenPeople();
            }
        Repaired?.Invoke();
    }

    /// <summary>Opens the file of people, and repairs it first if it is damaged.</summary>
    [MemberNotNull(nameof(writer), nameof(reader))]
    private void OpenPeople()
    {
        if (files.Repair()) leaderboards.Invalidate();
        writer = new PeopleFile(files.people);
        reader = new PeopleFile(files.people);
        isOpen = true;
    }

    private sealed record Saving(Change change)
    {
        public readonly TaskCompletionSource done = new(TaskCreationOptions.RunContinuationsAsynchronously);
    }
}
