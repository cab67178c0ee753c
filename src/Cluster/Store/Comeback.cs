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

    /// <summary>In seconds. Whoever waits at the door of a database that hangs is let in first.</summary>
    private const int TimeToConnect = 10;

    private readonly NpgsqlDataSource source
        = NpgsqlDataSource.Create(new NpgsqlConnectionStringBuilder(address) { Pooling = false, Timeout = TimeToConnect });

    private readonly Lock access = new();
    private volatile Task asking = Task.CompletedTask;
    private long begin;
    private volatile bool isOver;

    /// <summary>Somebody has got no answer.</summary>
    public void Begin()
    {
        lock (access)
            if (asking.IsCompleted) (begin, asking) = (Stopwatch.GetTimestamp(), Task.Run(Ask));
    }

    /// <summary>Ends when the database is there, as far as anybody knows. Who comes when it has been away for long hears so soon.</summary>
    /// <param name="start">When the caller has begun to ask it.</param>
    /// <exception cref="IOException">It stays away.</exception>
    public async Task Wait(long start)
    {
        if (asking.IsCompleted) return;
        var rest = patience - Stopwatch.GetElapsedTime(long.Min(start, Volatile.Read(ref begin)));
        try
        {
            await asking.WaitAsync(rest > shortestWait ? rest : shortestWait);
        }
        catch (TimeoutException error)
        {
            throw new IOException("The database doesn't answer", error);
        }
    }

    public void Dispose()
    {
        isOver = true;
        source.Dispose();
    }

    private async Task Ask()
    {
        while (!isOver)
            try
            {
                await using var connection = await source.OpenConnectionAsync();
                return;
            }
            catch (PostgresException error) when (!Postgres.IsStarting(error))
            {
                return; // it is there, and whoever asks it hears what is wrong
            }
            catch (Exception error) when (error is NpgsqlException or ObjectDisposedException)
            {
                await Task.Delay(betweenTries);
            }
    }
}
