using System.Threading.Channels;
using KX.Engine;
using Server;
using Server.Store;

namespace Cluster.Store;

/// <summary>The entries of leaderboards. Changes are written in the background, and wait as long as the database is away.</summary>
internal sealed class PostgresLeaderboardStore : ILeaderboardStore, IDisposable
{
    private readonly Postgres database;
    private readonly Channel<Func<Task>> changes = Channel.CreateUnbounded<Func<Task>>();
    private readonly CancellationTokenSource end = new();
    private readonly Task writing;

    public PostgresLeaderboardStore(Postgres database)
    {
        this.database = database;
        writing = Task.Run(WriteChanges);
    }

    public Dictionary<long, byte[]>? ReadAll()
    {
        WaitForChanges();
        if (database.Find("select value from facts where name = 'boards'", row => row.GetInt64(0)).GetBlocking() == 0) return null;
        return database.Read("select person, text from board_entries", row => (row.GetInt64(0), row.GetFieldValue<byte[]>(1))).GetBlocking()
            .ToDictionary();
    }

    public void WriteAll(IReadOnlyDictionary<long, byte[]> all) => database.RunLong(
        // entries that another server has written meanwhile stay, since they can be newer
        ("insert into board_entries select * from unnest($1, $2) entry (person, text) order by person on conflict do nothing",
            [all.Keys.ToArray(), all.Values.ToArray()]),
        ("insert into facts values ('boards', 1) on conflict do nothing", [])).GetAwaiter().GetResult();

    public List<(long person, int rating)> ReadBest(int season, int max)
        => [.. database.Read("select person, rating from best where season = $1 order by rating desc limit $2",
            row => (row.GetInt64(0), row.GetInt32(1)), season, max).GetBlocking()];

    public void WriteBest(int season, long person, int rating)
        => Write("insert into best values ($1, $2, $3) on conflict (season, person) do update set rating = greatest(best.rating, excluded.rating)",
            season, person, rating);

    public void Write(long person, byte[]? text, int version)
    {
        const string IsLatest = "not exists (select from people where id = $1 and version > $2)";
        if (text == null) Write($"delete from board_entries where person = $1 and {IsLatest}", person, version);
        else Write($"""
            insert into board_entries select $1, $3 where {IsLatest} on conflict (person) do update set text = excluded.text
            """, person, version, text);
    }

    /// <summary>Must be called before the database is disposed.</summary>
    public void Dispose()
    {
        if (!changes.Writer.TryComplete()) return;
        end.Cancel();
        writing.Wait();
        end.Dispose();
    }

    private void Write(string command, params object[] values) => changes.Writer.TryWrite(() => database.Run((command, values)));

    /// <summary>
    /// Waits until all changes are written. Otherwise a server that reads everything again after a reconnect would miss its own last changes.
    /// </summary>
    private void WaitForChanges()
    {
        var written = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        if (changes.Writer.TryWrite(() =>
        {
            written.SetResult();
            return Task.CompletedTask;
        })) written.Task.Wait(DatabaseReconnect.timeout);
    }

    private async Task WriteChanges()
    {
        await foreach (var change in changes.Reader.ReadAllAsync())
            try
            {
                await Background.RetryUntilSaved(change, end.Token);
            }
            catch (Exception error)
            {
                Log.Error("Changes of the leaderboards can't be saved", error);
                if (error is IOException) return; // the server ends, and each further change would wait for the missing database again
            }
    }
}
