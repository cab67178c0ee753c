using KX.Engine;
using Npgsql;

namespace Cluster.Store;

/// <summary>
/// The right to serve the people of a database, which one server has at a time. As long as the database is away nobody else can get it, so the server
/// plays on, and takes it again.
/// </summary>
internal sealed class DatabaseClaim
{
    private const long Lock = 4671;

    /// <summary>So long the database can believe in a connection that is gone. Then somebody else has the claim.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(20), look = TimeSpan.FromSeconds(1);

    private readonly NpgsqlDataSource source;
    private NpgsqlConnection? connection;
    private bool isHeld;

    private DatabaseClaim(string address) => source = NpgsqlDataSource.Create(new NpgsqlConnectionStringBuilder(address)
    {
        Pooling = false,
        Options = "-c tcp_keepalives_idle=5 -c tcp_keepalives_interval=2 -c tcp_keepalives_count=3", // a machine without power says no goodbye
    });

    /// <summary>Waits until no other server has it.</summary>
    /// <param name="onLost">Somebody else has it now.</param>
    /// <exception cref="NpgsqlException">There is no such database.</exception>
    public static async Task Take(string address, Action onLost)
    {
        var claim = new DatabaseClaim(address);
        if (!await claim.TryHold())
        {
            Log.Info("Another server has the people of this database. This one waits until it ends.");
            do await Task.Delay(look);
            while (!await claim.TryHoldLater());
        }
        _ = claim.Hold(onLost);
    }

    private async Task Hold(Action onLost)
    {
        for (var lastHeld = Environment.TickCount64; Environment.TickCount64 - lastHeld < patience.TotalMilliseconds; await Task.Delay(look))
            if (await TryHoldLater() || connection == null) lastHeld = Environment.TickCount64;
        Log.Error("Another server has taken over the people of this database");
        onLost();
    }

    private async Task<bool> TryHoldLater()
    {
        try
        {
            return await TryHold();
        }
        catch (NpgsqlException)
        {
            if (connection != null) await connection.DisposeAsync();
            (connection, isHeld) = (null, false);
            return false;
        }
    }

    /// <summary>The claim ends with the connection.</summary>
    private async Task<bool> TryHold()
    {
        connection ??= await source.OpenConnectionAsync();
        await using var question = new NpgsqlCommand(isHeld ? "select true" : $"select pg_try_advisory_lock({Lock})", connection);
        return isHeld = await question.ExecuteScalarAsync() is true;
    }
}
