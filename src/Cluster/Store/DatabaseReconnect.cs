using System.Diagnostics;
using Npgsql;

namespace Cluster.Store;

/// <summary>
/// Waits for a database that is away, by trying one connection at a time for all callers together. If each caller tried to connect, the database
/// would first have to handle all these attempts when it returns.
/// </summary>
internal sealed class DatabaseReconnect(string address) : IDisposable
{
    public static readonly TimeSpan timeout = TimeSpan.FromSeconds(20);

    private static readonly TimeSpan betweenTries = TimeSpan.FromMilliseconds(200), shortestWait = TimeSpan.FromSeconds(2);

    /// <summary>
    /// The timeout in seconds for opening a connection. It is long, because a database that has hung first handles the oldest attempts, and each new
    /// attempt would have to wait behind them.
    /// </summary>
    private const int TimeToConnect = 10;

    private readonly NpgsqlDataSource source = CreateDataSource(address);

    private readonly Lock mutex = new();
    private volatile Task asking = Task.CompletedTask;
    private long begin;
    private volatile bool isOver;

    /// <summary>Whether the database is known to be away.</summary>
    public bool isDatabaseDown => !asking.IsCompleted;

    /// <summary>Starts to wait for the database in the background.</summary>
    public void Begin()
    {
        lock (mutex)
            if (asking.IsCompleted) (begin, asking) = (Stopwatch.GetTimestamp(), Task.Factory.StartNew(Ask, TaskCreationOptions.LongRunning));
    }

    /// <summary>
    /// Completes when the database is back. The timeout counts from the caller's start, or from the time when the database went away if that was
    /// earlier.
    /// </summary>
    /// <param name="start">When the caller started, as a timestamp of <see cref="Stopwatch"/>.</param>
    /// <exception cref="IOException">The database stays away.</exception>
    public async Task Wait(long start)
    {
        if (!isDatabaseDown) return;
        try
        {
            await asking.WaitAsync(GetRemainingTime(long.Min(start, Volatile.Read(ref begin))));
        }
        catch (TimeoutException error)
        {
            throw new IOException("The database doesn't respond", error);
        }
    }

    /// <summary>The remaining time to wait. It is never zero, so that callers don't fail at once after this machine itself has hung.</summary>
    public static TimeSpan GetRemainingTime(long start)
    {
        var rest = timeout - Stopwatch.GetElapsedTime(start);
        return rest > shortestWait ? rest : shortestWait;
    }

    public void Dispose()
    {
        isOver = true;
        source.Dispose();
    }

    /// <summary>A source of connections that only test whether the database accepts connections.</summary>
    private static NpgsqlDataSource CreateDataSource(string address)
    {
        var whole = new NpgsqlConnectionStringBuilder(address) { Pooling = false, Timeout = TimeToConnect };
        return new NpgsqlDataSourceBuilder(whole.ToString()).ConfigureTypeLoading(types => types.EnableTypeLoading(false)).Build();
    }

    /// <summary>
    /// Tries to connect until the database is back. It has its own thread, because waiting callers can block all threads of the pool.
    /// </summary>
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
                if (error is PostgresException answer && !Postgres.IsStarting(answer)) return; // the database is back, but refuses this connection
                Thread.Sleep(betweenTries);
            }
    }
}
