using System.Diagnostics;
using KX.Engine;
using Npgsql;

namespace Cluster.Store;

/// <summary>Runs commands on a database. While the database is away, callers wait for it until a timeout.</summary>
internal sealed class Postgres : IDisposable
{
    private static readonly TimeSpan betweenTries = TimeSpan.FromMilliseconds(200), overloadPause = TimeSpan.FromSeconds(5);

    /// <summary>
    /// The command timeout in seconds. Clients wait half a minute for most calls, and should get an error before that if the database hangs.
    /// </summary>
    private const int CommandTimeout = 8;

    /// <summary>
    /// The timeout in seconds for opening a connection. It is short, because Npgsql opens another connection to cancel a command that has timed out,
    /// and the caller waits for that, too.
    /// </summary>
    private const int TimeToConnect = 5;

    /// <summary>The timeout in seconds for large changes.</summary>
    public const int LongCommandTimeout = 600;

    /// <summary>The maximum number of connections in the pool. PostgreSQL allows a hundred by default, which all servers share.</summary>
    private const int Connections = 25;

    /// <summary>The maximum number of connections of a server, including those for messages between servers.</summary>
    public const int MaxConnectionsPerServer = Connections + 5;

    /// <summary>Lets the database check its connections, since a machine that loses power doesn't close them.</summary>
    public const string Watch = "-c tcp_keepalives_idle=5 -c tcp_keepalives_interval=2 -c tcp_keepalives_count=3";

    /// <summary>
    /// The options of <see cref="Watch"/>, and a time limit for idle transactions. Without the limit, a machine that hangs in the middle of a
    /// transaction would block everybody who wants to change the same data.
    /// </summary>
    private const string Guard = $"{Watch} -c idle_in_transaction_session_timeout=10s";

    /// <summary>The error code after the database has ended an idle transaction.</summary>
    private const string IdleInTransaction = "25P03";

    /// <summary>The minimum number of milliseconds between two warnings that the database refuses connections.</summary>
    private const long BetweenComplaints = 60_000;

    private readonly NpgsqlDataSource source;
    private readonly DatabaseReconnect databaseReconnect;

    /// <summary>
    /// One place for each connection. Callers wait here for a free connection, because Npgsql would refuse them after <see cref="TimeToConnect"/>
    /// seconds, and they would have to queue again.
    /// </summary>
    private readonly SemaphoreSlim places = new(Connections);
    private long nextComplaint;

    /// <param name="address">The address of the database as Npgsql reads it, such as "Host=...;Username=...".</param>
    public Postgres(string address)
    {
        var usual = new NpgsqlConnectionStringBuilder
        {
            MaxPoolSize = Connections, MaxAutoPrepare = 100, Options = Guard, CommandTimeout = CommandTimeout, Timeout = TimeToConnect,
            NoResetOnClose = true, // connections keep no state here, so a reset would only take time
        };
        var whole = new NpgsqlConnectionStringBuilder($"{usual};{address}");
        if (whole.Host?.StartsWith('/') == false) // over TCP, lets Npgsql notice that the database's machine has lost power
            (whole.TcpKeepAlive, whole.TcpKeepAliveTime, whole.TcpKeepAliveInterval) = (true, 5, 2);
        (source, databaseReconnect) = (NpgsqlDataSource.Create(whole), new(whole.ToString()));
    }

    public ValueTask<T[]> Read<T>(string command, Func<NpgsqlDataReader, T> read, params object[] values)
        => new(Do(connection => Read(connection, command, read, values)));

    /// <summary>Returns the first row, or the default value if there is none.</summary>
    public ValueTask<T?> Find<T>(string command, Func<NpgsqlDataReader, T> read, params object[] values)
        => new(Do(async connection => (await Read(connection, command, read, values)).FirstOrDefault()));

    /// <summary>Applies all changes in one transaction. If the connection is lost, the changes are repeated, so they can be applied twice.</summary>
    public Task Run(params (string command, object[] values)[] commands) => Run(commands, CommandTimeout);

    /// <summary>Applies all changes in one transaction, which can take minutes.</summary>
    public Task RunLong(params (string command, object[] values)[] commands) => Run(commands, LongCommandTimeout);

    /// <summary>
    /// Runs some work with a connection to the database. The work runs on the thread pool, so that callers can block their own thread until it is
    /// done.
    /// </summary>
    /// <param name="work">The work. It can be started more than once, for instance if the connection is lost.</param>
    /// <exception cref="IOException">The database stays away, is overloaded, or has a full disk. The message says which.</exception>
    public Task<T> Do<T>(Func<NpgsqlConnection, Task<T>> work) => Task.Run(async () =>
    {
        var start = Stopwatch.GetTimestamp();
        for (var isFirst = true; ; isFirst = false)
        {
            await databaseReconnect.Wait(start);
            if (!await places.WaitAsync(DatabaseReconnect.GetRemainingTime(start))) throw new IOException("The database is overloaded");
            var isFull = false;
            try
            {
                if (databaseReconnect.isDatabaseDown) continue; // the database has gone away while this caller was waiting for a place
                await using var connection = await source.OpenConnectionAsync();
                return await work(connection);
            }
            catch (NpgsqlException error) when (error.SqlState == PostgresErrorCodes.DiskFull)
            {
                throw new IOException("The disk of the database is full", error); // no retry: the database isn't away, and can still be read
            }
            catch (NpgsqlException error) when (IsTransient(error))
            {
                isFull = IsFull(error);
                if (isFull) WarnTooManyConnections(error);
                else databaseReconnect.Begin();
                // not after the first try, since this machine itself may have hung meanwhile
                if (!isFirst && Stopwatch.GetElapsedTime(start) > DatabaseReconnect.timeout)
                    throw new IOException($"The database doesn't respond: {Explain(error)}", error);
            }
            finally
            {
                if (isFull) GiveBackLater();
                else places.Release();
            }
            await Task.Delay(betweenTries);
        }
    });

    public void Dispose()
    {
        source.Dispose();
        databaseReconnect.Dispose();
    }

    /// <param name="values">The values that take the places of "$1", "$2" and so on.</param>
    public static NpgsqlCommand Prepare(NpgsqlCommand command, params ReadOnlySpan<object> values)
    {
        foreach (var value in values) command.Parameters.Add(new() { Value = value });
        return command;
    }

    private Task Run((string command, object[] values)[] commands, int timeout) => Do(async connection =>
    {
        await using var transaction = commands.Length == 1 ? null : await connection.BeginTransactionAsync(); // a single command needs none
        foreach (var (command, values) in commands)
        {
            await using var change = Prepare(new NpgsqlCommand(command, connection) { CommandTimeout = timeout }, values);
            await change.ExecuteNonQueryAsync();
        }
        if (transaction != null) await transaction.CommitAsync();
        return true;
    });

    private static async Task<T[]> Read<T>(NpgsqlConnection connection, string command, Func<NpgsqlDataReader, T> read, object[] values)
    {
        await using var query = Prepare(new NpgsqlCommand(command, connection), values);
        await using var rows = await query.ExecuteReaderAsync();
        var found = new List<T>();
        while (await rows.ReadAsync()) found.Add(read(rows));
        return [.. found];
    }

    /// <summary>The message of an error, or advice for the owner if the database refuses more connections.</summary>
    public static string Explain(NpgsqlException error)
        => IsFull(error) ? $"It accepts no more connections. Set its \"max_connections\" to {MaxConnectionsPerServer} for each server"
            : error.Message;

    private static bool IsFull(NpgsqlException error) => error.SqlState == PostgresErrorCodes.TooManyConnections;

    /// <summary>
    /// Frees the place of a caller whose connection the database has refused, but only after some seconds. Meanwhile callers share the connections
    /// that are open already.
    /// </summary>
    private void GiveBackLater() => Task.Delay(overloadPause).ContinueWith(_ => places.Release(), TaskScheduler.Default);

    /// <summary>Warns the owner that the database refuses more connections, at most once a minute.</summary>
    private void WarnTooManyConnections(NpgsqlException error)
    {
        var now = Environment.TickCount64;
        if (now < Interlocked.Read(ref nextComplaint)) return;
        Interlocked.Exchange(ref nextComplaint, now + BetweenComplaints);
        Log.Warning($"Calls are waiting for a free connection to the database. {Explain(error)}");
    }

    /// <summary>Whether an error is temporary, so that the work should be tried again.</summary>
    private static bool IsTransient(NpgsqlException error) => error.IsTransient || error.SqlState == IdleInTransaction || IsStarting(error);

    /// <summary>Whether an error says that the database is starting or shutting down.</summary>
    public static bool IsStarting(NpgsqlException error) => error.SqlState?.StartsWith("57P", StringComparison.Ordinal) == true;
}
