using Npgsql;

namespace Cluster.Store;

/// <summary>
/// Finds out when the database is back, for all who wait for it. If each of them did so, a database that has hung would first have to let in all who
/// have given up meanwhile.
/// </summary>
internal sealed class Comeback(string address) : IDisposable
{
    private static readonly TimeSpan betweenTries = TimeSpan.FromMilliseconds(200);

    private readonly NpgsqlDataSource source = NpgsqlDataSource.Create(new NpgsqlConnectionStringBuilder(address) { Pooling = false });
    private readonly Lock access = new();
    private volatile Task asking = Task.CompletedTask;
    private volatile bool isOver;

    /// <summary>Ends when it is there, as far as anybody knows.</summary>
    public Task end => asking;

    /// <summary>Somebody has got no answer.</summary>
    public void Begin()
    {
        lock (access)
            if (asking.IsCompleted) asking = Task.Run(Ask);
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
