using System.Diagnostics;
using KX.Engine;
using Npgsql;

namespace Cluster.Store;

/// <summary>Asks a database. While it is away, everybody waits for it, but not for ever.</summary>
internal sealed class Postgres : IDisposable
{
    private static readonly TimeSpan betweenTries = TimeSpan.FromMilliseconds(200), timeOfCrowd = TimeSpan.FromSeconds(5);

    /// <summary>
    /// For how many seconds the database can take to answer. One that hangs takes in whatever it is asked, and says nothing. Games wait for half a
    /// minute, and have to hear a word by then.
    /// </summary>
    private const int TimeToAnswer = 8;

    /// <summary>
    /// How many seconds it can take to connect. When an answer is late, the database is asked twice to forget the question, and each time can take so
    /// long.
    /// </summary>
    private const int TimeToConnect = 5;

    /// <summary>For how many seconds large changes can take.</summary>
    public const int LongTimeToAnswer = 600;

    /// <summary>How many connections a server has. The database usually lets a hundred in, and there are other machines.</summary>
    private const int Connections = 25;

    /// <summary>How many connections a server has together with those by which it hears other servers, and tells them something.</summary>
    public const int MostOfAServer = Connections + 5;

    /// <summary>Lets the database look after its connections: a machine without power says no goodbye.</summary>
    public const string Watch = "-c tcp_keepalives_idle=5 -c tcp_keepalives_interval=2 -c tcp_keepalives_count=3";

    /// <summary>
    /// Ends a change in which nothing happens. A machine that hangs in the midst of one would keep all others waiting who want to change the same.
    /// </summary>
    private const string Guard = $"{Watch} -c idle_in_transaction_session_timeout=10s";

    /// <summary>The error after such a guard has ended a change.</summary>
    private const string IdleInTransaction = "25P03";

    /// <summary>How many milliseconds pass between two complaints.</summary>
    private const long BetweenComplaints = 60_000;

    private readonly NpgsqlDataSource source;
    private readonly Comeback comeback;

    /// <summary>A place for each connection. Npgsql would send away whoever waits too long for theirs, and they would lose their turn.</summary>
    private readonly SemaphoreSlim places = new(Connections);
    private long nextComplaint;

    /// <param name="address">The address of the database as Npgsql reads it, such as "Host=...;Username=...".</param>
    public Postgres(string address)
    {
        var usual = new NpgsqlConnectionStringBuilder
        {
            MaxPoolSize = Connections, MaxAutoPrepare = 100, Options = Guard, CommandTimeout = TimeToAnswer, Timeout = TimeToConnect,
            NoResetOnClose = true, // nobody here leaves anything behind in a connection, and to clean it takes as long as most questions
        };
        var whole = new NpgsqlConnectionStringBuilder($"{usual};{address}");
        if (whole.Host?.StartsWith('/') == false) // the database can lose its power, too, unless it is on this machine
            (whole.TcpKeepAlive, whole.TcpKeepAliveTime, whole.TcpKeepAliveInterval) = (true, 5, 2);
        (source, comeback) = (NpgsqlDataSource.Create(whole), new(whole.ToString()));
    }

    public ValueTask<T[]> Read<T>(string command, Func<NpgsqlDataReader, T> read, params object[] values)
        => new(Do(connection => Read(connection, command, read, values)));

    /// <summary>What the first row says; the usual value of its kind if there is none.</summary>
    public ValueTask<T?> Find<T>(string command, Func<NpgsqlDataReader, T> read, params object[] values)
        => new(Do(async connection => (await Read(connection, command, read, values)).FirstOrDefault()));

    /// <summary>Makes all changes, or none. If the database goes meanwhile, they can happen twice.</summary>
    public Task Run(params (string command, object[] values)[] commands) => Run(commands, TimeToAnswer);

    /// <summary>Makes changes that can take minutes. Nobody waits for them.</summary>
    public Task RunLong(params (string command, object[] values)[] commands) => Run(commands, LongTimeToAnswer);

    /// <summary>Does some work beside the caller, who can be the only one in a workshop, and hold their thread until it's done.</summary>
    /// <param name="work">What to do. It begins anew when the database comes back.</param>
    /// <exception cref="IOException">The database stays away, or has too much to do for this server. The message says which.</exception>
    public Task<T> Do<T>(Func<NpgsqlConnection, Task<T>> work) => Task.Run(async () =>
    {
        var start = Stopwatch.GetTimestamp();
        for (var isFirst = true; ; isFirst = false)
        {
            await comeback.Wait(start);
            if (!await places.WaitAsync(Comeback.GetRest(start))) throw new IOException("The database has too much to do");
            var isFull = false;
            try
            {
                if (comeback.isAwaited) continue; // it has gone meanwhile
                await using var connection = await source.OpenConnectionAsync();
                return await work(connection);
            }
            catch (NpgsqlException error) when (error.SqlState == PostgresErrorCodes.DiskFull)
            {
                throw new IOException("The disk of the database is full", error); // others can still read
            }
            catch (NpgsqlException error) when (IsAway(error))
            {
                isFull = IsFull(error);
                if (isFull) TellOfCrowd(error);
                else comeback.Begin();
                // after the first try this machine itself may have hung for so long
                if (!isFirst && Stopwatch.GetElapsedTime(start) > Comeback.patience)
                    throw new IOException($"The database can't be asked: {Explain(error)}", error);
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
        comeback.Dispose();
    }

    /// <param name="values">The values that take the places of "$1", "$2" and so on.</param>
    public static NpgsqlCommand Prepare(NpgsqlCommand command, params ReadOnlySpan<object> values)
    {
        foreach (var value in values) command.Parameters.Add(new() { Value = value });
        return command;
    }

    private Task Run((string command, object[] values)[] commands, int timeToAnswer) => Do(async connection =>
    {
        await using var transaction = commands.Length == 1 ? null : await connection.BeginTransactionAsync(); // a single one is one by itself
        foreach (var (command, values) in commands)
        {
            await using var change = Prepare(new NpgsqlCommand(command, connection) { CommandTimeout = timeToAnswer }, values);
            await change.ExecuteNonQueryAsync();
        }
        if (transaction != null) await transaction.CommitAsync();
        return true;
    });

    private static async Task<T[]> Read<T>(NpgsqlConnection connection, string command, Func<NpgsqlDataReader, T> read, object[] values)
    {
        await using var question = Prepare(new NpgsqlCommand(command, connection), values);
        await using var rows = await question.ExecuteReaderAsync();
        var found = new List<T>();
        while (await rows.ReadAsync()) found.Add(read(rows));
        return [.. found];
    }

    /// <summary>What the log says of an error. The words of the database help its owner, except when it lets no more connections in.</summary>
    public static string Explain(NpgsqlException error)
        => IsFull(error) ? $"It lets no more connections in. Let its \"max_connections\" be {MostOfAServer} for each server" : error.Message;

    private static bool IsFull(NpgsqlException error) => error.SqlState == PostgresErrorCodes.TooManyConnections;

    /// <summary>
    /// Keeps a place for a while, so that fewer ask, with the connections that this server has. It takes long to be refused another one.
    /// </summary>
    private void GiveBackLater() => Task.Delay(timeOfCrowd).ContinueWith(_ => places.Release(), TaskScheduler.Default);

    /// <summary>Tells the owner that the database lets no more in. People only have to wait longer, so nobody else would find out why.</summary>
    private void TellOfCrowd(NpgsqlException error)
    {
        var now = Environment.TickCount64;
        if (now < Interlocked.Read(ref nextComplaint)) return;
        Interlocked.Exchange(ref nextComplaint, now + BetweenComplaints);
        Log.Warning($"People have to wait for the database. {Explain(error)}");
    }

    /// <summary>Whether the database is away, also when it is just ending or starting, or two changes were in each other's way.</summary>
    private static bool IsAway(NpgsqlException error) => error.IsTransient || error.SqlState == IdleInTransaction || IsStarting(error);

    /// <summary>Whether the database is just starting or ending, and lets nobody in.</summary>
    public static bool IsStarting(NpgsqlException error) => error.SqlState?.StartsWith("57P", StringComparison.Ordinal) == true;
}
