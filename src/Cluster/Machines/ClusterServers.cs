using System.Security.Cryptography;
using Cluster.Store;
using KX.Engine;
using Npgsql;
using Server.Machines;

namespace Cluster.Machines;

/// <summary>
/// Finds the other servers that use the same database, and exchanges messages with them through it. Each server holds a lock in the database while it
/// is connected, and sends a heartbeat every second. If a server holds its lock but sends no heartbeats, the others close its connection.
/// </summary>
public sealed class ClusterServers : OtherServers
{
    private const int Lock = 4671;

    /// <summary>
    /// For how many milliseconds this server still counts as cut off after it has reconnected to the database. In this time it reads what it has
    /// missed, and its players reconnect to it.
    /// </summary>
    private const long TimeToSettle = 15_000;

    /// <summary>
    /// The command timeout in seconds. It is so short that a server whose connection is silent can reconnect before the other servers give it up.
    /// </summary>
    private const int CommandTimeout = 3;

    /// <summary>Lets Npgsql close a silent connection after trying to cancel its command, without waiting for the command to end.</summary>
    private const int WithoutGoodbye = -1;

    private static readonly string held = $"""
        exists (select from pg_locks where locktype = 'advisory' and classid = {Lock} and objid::bigint = number and granted
            and database = (select oid from pg_database where datname = current_database()))
        """;

    private static readonly TimeSpan look = TimeSpan.FromSeconds(1), betweenTries = TimeSpan.FromMilliseconds(200);

    private readonly NpgsqlDataSource source;
    private readonly MessageBus messageBus;
    private readonly CancellationTokenSource end = new();
    private readonly TaskCompletionSource begun = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly Heartbeats heartbeats = new();
    private readonly Task listening;

    /// <summary>
    /// When this server last reconnected to the database, in milliseconds since the machine started; long.MaxValue while it isn't connected.
    /// </summary>
    private long backSince = long.MaxValue;
    private long lastExchange;

    /// <summary>
    /// The number of this server. It is random, so that it is unique even among servers that use other tables of the same database.
    /// </summary>
    public override int own { get; } = RandomNumberGenerator.GetInt32(1, int.MaxValue);

    public override IReadOnlyCollection<ServerInfo> all => heartbeats.present;

    /// <summary>
    /// Whether the connection to the database is lost or was restored only recently. Also true if this server hasn't read the other servers'
    /// heartbeats for some seconds, since its machine may have hung.
    /// </summary>
    public override bool isCutOff => Environment.TickCount64 - Volatile.Read(ref backSince) < TimeToSettle
        || Environment.TickCount64 - Volatile.Read(ref lastExchange) > 2 * Heartbeats.TimeToReturn;

    private ClusterServers(string address)
    {
        source = NpgsqlDataSource.Create(new NpgsqlConnectionStringBuilder(address)
        {
            Pooling = false, Options = Postgres.Watch, CommandTimeout = CommandTimeout, CancellationTimeout = WithoutGoodbye,
            Timeout = CommandTimeout, // also limits the connection that Npgsql opens to cancel a command
        });
        messageBus = new(new Postgres(address), own, OnMessage, onLost: () => Send(new HasLostWords()));
        Subscribe<HasLostWords>((_, _) => OnMissed());
        Subscribe<Goodbye>((from, _) => Forget(from, "has ended"));
        Subscribe<WasGone>((_, _) => OnRecovered());
        listening = Task.Run(Listen);
    }

    /// <summary>Starts to watch the other servers, and to receive their messages.</summary>
    /// <param name="address">The address of a database in which the tables exist already.</param>
    public static async Task<ClusterServers> Open(string address)
    {
        var otherServers = new ClusterServers(address);
        await otherServers.begun.Task;
        return otherServers;
    }

    /// <summary>The network address under which the database sees this machine.</summary>
    public static async Task<string> FindOwnAddress(string address)
    {
        await using var source = NpgsqlDataSource.Create(new NpgsqlConnectionStringBuilder(address) { Pooling = false });
        await using var query = source.CreateCommand("select host(inet_client_addr())");
        return await query.ExecuteScalarAsync() as string ?? "localhost"; // null over a Unix socket, so the database is on this machine
    }

    public override void Join(Func<ServerInfo> describe)
    {
        base.Join(describe);
        foreach (var other in all) ClusterMembershipLog.Compare(describe(), other);
    }

    public override void Send<T>(T message, int? to = null) => messageBus.Send(typeof(T).Name, Write(message), to);

    public override void Dispose()
    {
        if (end.IsCancellationRequested) return;
        end.Cancel();
        listening.Wait();
        Send(new Goodbye());
        messageBus.Dispose();
        source.Dispose();
        end.Dispose();
    }

    private async Task Listen()
    {
        var isAway = false;
        while (!end.IsCancellationRequested)
            try
            {
                await using var connection = await source.OpenConnectionAsync(end.Token);
                await Begin(connection);
                if (isAway) Log.Info("The database is back");
                isAway = false;
                while (true)
                {
                    var next = Environment.TickCount64 + (long)look.TotalMilliseconds;
                    while (next - Environment.TickCount64 is > 0 and var rest) await connection.WaitAsync(TimeSpan.FromMilliseconds(rest), end.Token);
                    await ExchangeHeartbeats(connection);
                }
            }
            catch (OperationCanceledException) { }
            catch (Exception error)
            {
                Volatile.Write(ref backSince, long.MaxValue);
                if (error is not NpgsqlException away) Log.Error("Messages of other servers can't be received", error);
                else if (!isAway) Log.Warning($"The database can't be reached. {Postgres.Explain(away)}");
                isAway |= error is NpgsqlException;
                await Task.WhenAny(Task.Delay(betweenTries, end.Token));
            }
    }

    private async Task Begin(NpgsqlConnection connection)
    {
        connection.Notification += (_, word) => messageBus.Receive(word.Payload);
        // The first lock keeps servers from running these commands at the same time. Otherwise a server could delete the row of another one that is
        // reconnecting, and that one would get no messages. The second lock is shared, because this server's previous connection may still hold it.
        await using (var command = new NpgsqlCommand($"""
            select pg_advisory_xact_lock({Lock}); select pg_advisory_lock_shared({Lock}, {own});
            delete from machines where not {held}; {MessageBus.Listen(own)}
            """, connection))
            await command.ExecuteNonQueryAsync(end.Token);
        await ClusterMembershipLog.CompareClock(connection);
        heartbeats.ResetTimeouts(Environment.TickCount64); // the other servers may have lost the database, too, and need time to return
        await ExchangeHeartbeats(connection);
        var isBack = !begun.TrySetResult();
        Volatile.Write(ref backSince, isBack ? Environment.TickCount64 : -TimeToSettle);
        if (isBack) messageBus.Do(OnMissed);
    }

    /// <summary>Sends this server's heartbeat, and reads the heartbeats of the other servers.</summary>
    private async Task ExchangeHeartbeats(NpgsqlConnection connection)
    {
        if (self is { } described)
            await using (var update = Postgres.Prepare(new("update machines set text = $2 where number = $1", connection), own, Write(described)))
                await update.ExecuteNonQueryAsync(end.Token);
        var now = Environment.TickCount64;
        Volatile.Write(ref lastExchange, now);
        var before = heartbeats.present;
        const string Others = "select text, xmin::text from machines where number <> $1 and text is not null and "; // xmin changes with each update
        await using (var query = Postgres.Prepare(new(Others + held, connection), own))
        await using (var rows = await query.ExecuteReaderAsync(end.Token))
            while (await rows.ReadAsync(end.Token))
            {
                var server = Read<ServerInfo>(rows.GetString(0));
                if (!heartbeats.See(server, sign: rows.GetString(1), now)) Send(new WasGone(), server.number);
            }
        foreach (var newcomer in heartbeats.present.ExceptBy(before.Select(other => other.number), other => other.number))
            ClusterMembershipLog.LogJoined(self, newcomer);
        var hanging = heartbeats.FindHanging();
        foreach (var number in hanging) await CutOff(connection, number);
        foreach (var number in hanging.Union(heartbeats.FindGone(now)))
            messageBus.Do(() => Forget(number, "has stopped responding: its matches are lost"));
    }

    /// <summary>
    /// Closes the database connection of another server that hangs. Otherwise that server would keep its lock, and the database would have to store
    /// all notifications until the server reads them.
    /// </summary>
    private static async Task CutOff(NpgsqlConnection connection, int number)
    {
        await using var command = new NpgsqlCommand(
            $"select pg_terminate_backend(pid) from pg_locks where locktype = 'advisory' and classid = {Lock} and objid::bigint = {number}",
            connection);
        await command.ExecuteNonQueryAsync();
    }

    private void Forget(int number, string reason)
    {
        if (heartbeats.Remove(number) is not { } server) return;
        ClusterMembershipLog.Go(server, reason);
        OnServerLost(server);
    }

    /// <summary>Tells the other servers that this server has ended, so that they don't wait for it.</summary>
    private sealed record Goodbye;

    /// <summary>Tells the other servers that messages from this server were lost, so they have to read everything again.</summary>
    private sealed record HasLostWords;

    /// <summary>Tells a server that the other servers have given it up.</summary>
    private sealed record WasGone;
}
