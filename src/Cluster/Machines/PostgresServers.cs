using System.Security.Cryptography;
using Cluster.Store;
using KX.Engine;
using Npgsql;
using Server.Machines;

namespace Cluster.Machines;

/// <summary>
/// Servers that share a database know each other by it. One is there as long as its connection holds a lock, and hears on the same connection what
/// others tell: so whoever was cut off knows it. Each also shows itself every second. One that doesn't hangs, and loses its connection.
/// </summary>
public sealed class PostgresServers : OtherServers
{
    private const int Lock = 4671;

    /// <summary>For how many milliseconds whoever is back may still find out what it has missed. People need this time, too.</summary>
    private const long TimeToSettle = 15_000;

    /// <summary>For how many seconds a connection can be silent. Its server has to be back on another one before it is given up.</summary>
    private const int TimeToAnswer = 3;

    /// <summary>Tells Npgsql that a connection that is silent ends at once.</summary>
    private const int WithoutGoodbye = -1;

    private static readonly string held = $"""
        exists (select from pg_locks where locktype = 'advisory' and classid = {Lock} and objid::bigint = number and granted
            and database = (select oid from pg_database where datname = current_database()))
        """;

    private static readonly TimeSpan look = TimeSpan.FromSeconds(1), betweenTries = TimeSpan.FromMilliseconds(200);

    private readonly NpgsqlDataSource source;
    private readonly Wire wire;
    private readonly CancellationTokenSource end = new();
    private readonly TaskCompletionSource begun = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly Sightings sightings = new();
    private readonly Task listening;

    /// <summary>Since when this server hears the others; never while it is cut off.</summary>
    private long backSince = long.MaxValue;
    private long lastLook;

    /// <summary>
    /// The number of this server. It is drawn, not counted, so that also servers with other tables in the same database have others.
    /// </summary>
    public override int own { get; } = RandomNumberGenerator.GetInt32(1, int.MaxValue);

    public override IReadOnlyCollection<KnownServer> all => sightings.present;

    /// <summary>True also when this machine has just hung itself, and its connection hasn't told that yet.</summary>
    public override bool isCutOff => Environment.TickCount64 - Volatile.Read(ref backSince) < TimeToSettle
        || Environment.TickCount64 - Volatile.Read(ref lastLook) > 2 * Sightings.TimeToReturn;

    private PostgresServers(string address)
    {
        source = NpgsqlDataSource.Create(new NpgsqlConnectionStringBuilder(address)
        {
            Pooling = false, Options = Postgres.Watch, CommandTimeout = TimeToAnswer, CancellationTimeout = WithoutGoodbye,
        });
        wire = new(new Postgres(address), own, OnTold, onLost: () => Tell(new HasLostWords()));
        Hear<HasLostWords>((_, _) => OnMissed());
        Hear<Goodbye>((from, _) => Forget(from, "has ended"));
        Hear<WasGone>((_, _) => OnGivenUp());
        listening = Task.Run(Listen);
    }

    /// <summary>Begins to know the others, and to hear what they tell.</summary>
    /// <param name="address">The address of a database with its tables.</param>
    public static async Task<PostgresServers> Open(string address)
    {
        var otherServers = new PostgresServers(address);
        await otherServers.begun.Task;
        return otherServers;
    }

    /// <summary>The address of this machine, as the database sees it: others in the same network reach it there.</summary>
    public static async Task<string> FindOwnAddress(string address)
    {
        await using var source = NpgsqlDataSource.Create(new NpgsqlConnectionStringBuilder(address) { Pooling = false });
        await using var question = source.CreateCommand("select host(inet_client_addr())");
        return await question.ExecuteScalarAsync() as string ?? "localhost"; // both are on the same machine
    }

    public override void Join(Func<KnownServer> describe)
    {
        base.Join(describe);
        foreach (var other in all) ServerLog.Compare(describe(), other);
    }

    public override void Tell<T>(T word, int? to = null) => wire.Send(typeof(T).Name, Write(word), to);

    public override void Dispose()
    {
        if (end.IsCancellationRequested) return;
        end.Cancel();
        listening.Wait();
        Tell(new Goodbye());
        wire.Dispose();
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
                    await Look(connection);
                }
            }
            catch (OperationCanceledException) { }
            catch (Exception error)
            {
                Volatile.Write(ref backSince, long.MaxValue);
                if (error is not NpgsqlException away) Log.Error("Other servers can't be heard", error);
                else if (!isAway) Log.Warning($"The database can't be reached. {Postgres.Explain(away)}");
                isAway |= error is NpgsqlException;
                await Task.WhenAny(Task.Delay(betweenTries, end.Token));
            }
    }

    private async Task Begin(NpgsqlConnection connection)
    {
        connection.Notification += (_, word) => wire.Receive(word.Payload);
        // one after the other, or a server could delete another one that comes back in the same moment, and nobody would tell that one anything.
        // The second lock is shared with the connection that has broken off, of which the database may not know yet
        await using (var command = new NpgsqlCommand($"""
            select pg_advisory_xact_lock({Lock}); select pg_advisory_lock_shared({Lock}, {own});
            delete from machines where not {held}; {Wire.Listen(own)}
            """, connection))
            await command.ExecuteNonQueryAsync(end.Token);
        await ServerLog.CompareClock(connection);
        sightings.BeginAnew(Environment.TickCount64); // whoever isn't back yet has lost the database together with this server
        await Look(connection);
        var isBack = !begun.TrySetResult();
        Volatile.Write(ref backSince, isBack ? Environment.TickCount64 : -TimeToSettle);
        if (isBack) wire.Do(OnMissed);
    }

    /// <summary>Shows this server to the others, and finds them.</summary>
    private async Task Look(NpgsqlConnection connection)
    {
        if (self is { } described)
            await using (var telling = Postgres.Prepare(new("update machines set text = $2 where number = $1", connection), own, Write(described)))
                await telling.ExecuteNonQueryAsync(end.Token);
        var now = Environment.TickCount64;
        Volatile.Write(ref lastLook, now);
        var before = sightings.present;
        const string Others = "select text, xmin::text from machines where number <> $1 and text is not null and "; // each change has another xmin
        await using (var question = Postgres.Prepare(new(Others + held, connection), own))
        await using (var rows = await question.ExecuteReaderAsync(end.Token))
            while (await rows.ReadAsync(end.Token))
            {
                var server = Read<KnownServer>(rows.GetString(0));
                if (!sightings.See(server, sign: rows.GetString(1), now)) Tell(new WasGone(), server.number);
            }
        foreach (var newcomer in sightings.present.ExceptBy(before.Select(other => other.number), other => other.number))
            ServerLog.Come(self, newcomer);
        var hanging = sightings.FindHanging();
        foreach (var number in hanging) await CutOff(connection, number);
        foreach (var number in hanging.Union(sightings.FindGone(now)))
            wire.Do(() => Forget(number, "doesn't answer any more, and its matches are lost"));
    }

    /// <summary>
    /// Ends the connection of a server that hangs. It would hold its lock as long as its machine does, and the database would keep all notices for
    /// it. When it goes on, it hears so by that.
    /// </summary>
    private static async Task CutOff(NpgsqlConnection connection, int number)
    {
        await using var command = new NpgsqlCommand(
            $"select pg_terminate_backend(pid) from pg_locks where locktype = 'advisory' and classid = {Lock} and objid::bigint = {number}", connection);
        await command.ExecuteNonQueryAsync();
    }

    private void Forget(int number, string reason)
    {
        if (sightings.GiveUp(number) is not { } server) return;
        ServerLog.Go(server, reason);
        OnGone(server);
    }

    /// <summary>Says that this server has ended, and nobody needs to wait for it.</summary>
    private sealed record Goodbye;

    /// <summary>Says that others have to read anew what this server has told them.</summary>
    private sealed record HasLostWords;

    /// <summary>Says to a server that it was given up.</summary>
    private sealed record WasGone;
}
