using System.Diagnostics;
using Npgsql;

namespace Cluster.Store;

/// <summary>
/// Finds out when the database is back, for all who wait for it. If each of them did so, a database that has hung would first have to let in all who
/// have given up meanwhile.
/// </summary>
internal sealed class Comeback(string address) : IDisposable
{
    public static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    private static readonly TimeSpan betweenTries = TimeSpan.FromMilliseconds(200), shortestWait = TimeSpan.FromSeconds(2);

    /// <summary>For how many seconds to wait at the door. Whoever does so at a database that hangs is let in first.</summary>
    private const int TimeToConnect = 10;

    private readonly NpgsqlDataSource source = Describe(address);

    private readonly Lock access = new();
    private volatile Task asking = Task.CompletedTask;
    private long begin;
    private volatile bool isOver;

    /// <summary>Whether the database is away, as far as anybody knows.</summary>
    public bool isAwaited => !asking.IsCompleted;

    /// <summary>Begins to ask, since somebody has got no answer.</summary>
    public void Begin()
    {
        lock (access)
            if (asking.IsCompleted) (begin, asking) = (Stopwatch.GetTimestamp(), Task.Factory.StartNew(Ask, TaskCreationOptions.LongRunning));
    }

    /// <summary>Ends when the database is there. A caller who comes when it has been away for long is told so quickly.</summary>
    /// <param name="start">When the caller has begun to ask it.</param>
    /// <exception cref="IOException">The database stays away.</exception>
    public async Task Wait(long start)
    {
        if (!isAwaited) return;
        try
        {
            await asking.WaitAsync(GetRest(long.Min(start, Volatile.Read(ref begin))));
        }
        catch (TimeoutException error)
        {
            throw new IOException("The database doesn't answer", error);
        }
    }

    /// <summary>How long somebody still waits. It is never nothing, since this machine itself can have hung.</summary>
    public static TimeSpan GetRest(long start)
    {
        var rest = patience - Stopwatch.GetElapsedTime(start);
        return rest > shortestWait ? rest : shortestWait;
    }

    public void Dispose()
    {
        isOver = true;
        source.Dispose();
    }

    /// <summary>A source of connections that only want to come in.</summary>
    private static NpgsqlDataSource Describe(string address)
    {
        var whole = new NpgsqlConnectionStringBuilder(address) { Pooling = false, Timeout = TimeToConnect };
        return new NpgsqlDataSourceBuilder(whole.ToString()).ConfigureTypeLoading(types => types.EnableTypeLoading(false)).Build();
    }

    /// <summary>Asks until the database is there. It does so on a thread of its own: many others can be held by those who wait.</summary>
    private void Ask()
    {
        while (!isOver)
            try
            {
                using var connection = source.OpenConnection();
                return;
            }
            catch (Exception error)
            {
                if (error is PostgresException answer && !Postgres.IsStarting(answer)) return; // it is there, and whoever asks it hears what is wrong
                Thread.Sleep(betweenTries);
            }
    }
}
