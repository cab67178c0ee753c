using System.Collections.Concurrent;
using System.Security.Cryptography;
using Cluster.Store;
using KX.Engine;
using Npgsql;
using Server.Machines;

namespace Cluster.Machines;

/// <summary>
/// Servers that share a database know each other by it. One is there as long as its connection holds a lock, and hears on the same connection what
/// others tell: so whoever was cut off knows it.
/// </summary>
public sealed class PostgresNeighbours : Neighbours
{
    private const int Lock = 4671;

    /// <summary>So long a server can be on its way back, in milliseconds.</summary>
    private const long Patience = 2000;

    /// <summary>A machine without power says no goodbye.</summary>
    private const string Watch = "-c tcp_keepalives_idle=5 -c tcp_keepalives_interval=2 -c tcp_keepalives_count=3";

    private static readonly string held = $"""
        exists (select from pg_locks where locktype = 'advisory' and classid = {Lock} and objid::bigint = number and granted
            and database = (select oid from pg_database where datname = current_database()))
        """;

    private static readonly TimeSpan look = TimeSpan.FromSeconds(1), betweenTries = TimeSpan.FromMilliseconds(200);

    private readonly NpgsqlDataSource source;
    private readonly Wire wire;
    private readonly CancellationTokenSource end = new();
    private readonly TaskCompletionSource begun = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly ConcurrentDictionary<int, (Machine machine, long time)> known = new();
    private readonly Task listening;
    private volatile Machine[] present = [];

    /// <summary>Drawn, not counted, so that also servers with other tables in the same database have others.</summary>
    public override int own { get; } = RandomNumberGenerator.GetInt32(1, int.MaxValue);

    public override IReadOnlyCollection<Machine> others => present;

    private PostgresNeighbours(string address)
    {
        source = NpgsqlDataSource.Create(new NpgsqlConnectionStringBuilder(address) { Pooling = false, Options = Watch, CommandTimeout = 5 });
        wire = new(new Postgres(address), own, OnTold);
        Hear<Goodbye>((from, _) => Forget(from));
        listening = Task.Run(Listen);
    }

    /// <summary>From now on it knows the others, and hears what they tell.</summary>
    /// <param name="address">Of a database with its tables.</param>
    public static async Task<PostgresNeighbours> Open(string address)
    {
        var neighbours = new PostgresNeighbours(address);
        await neighbours.begun.Task;
        return neighbours;
    }

    /// <summary>That of this machine, as the database sees it: others in the same network reach it there.</summary>
    public static async Task<string> FindOwnAddress(string address)
    {
        await using var source = NpgsqlDataSource.Create(new NpgsqlConnectionStringBuilder(address) { Pooling = false });
        await using var question = source.CreateCommand("select host(inet_client_addr())");
        return await question.ExecuteScalarAsync() as string ?? "localhost"; // both are on the same machine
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
        while (!end.IsCancellationRequested)
            try
            {
                await using var connection = await source.OpenConnectionAsync(end.Token);
                await Begin(connection);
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
                if (error is not NpgsqlException) Log.Error("Other servers can't be heard", error);
                await Task.WhenAny(Task.Delay(betweenTries, end.Token));
            }
    }

    private async Task Begin(NpgsqlConnection connection)
    {
        connection.Notification += (_, word) => wire.Receive(word.Payload);
        // shared with the connection that has broken off, of which the database may not know yet
        await using (var command = new NpgsqlCommand(
            $"select pg_advisory_lock_shared({Lock}, {own}); delete from machines where not {held}; {Wire.Listen(own)}", connection))
            await command.ExecuteNonQueryAsync(end.Token);
        // whoever isn't back yet has lost the database together with this server
        foreach (var (number, (machine, _)) in known) known[number] = (machine, Environment.TickCount64);
        await Look(connection);
        if (!begun.TrySetResult()) wire.Do(OnMissed);
    }

    /// <summary>Shows this server to the others, and finds them.</summary>
    private async Task Look(NpgsqlConnection connection)
    {
        if (self is { } described)
            await using (var telling = Postgres.Prepare(new("update machines set text = $2 where number = $1", connection), own, Write(described)))
                await telling.ExecuteNonQueryAsync(end.Token);
        var now = Environment.TickCount64;
        const string Others = "select text from machines where number <> $1 and text is not null and ";
        await using (var question = Postgres.Prepare(new(Others + held, connection), own))
        await using (var rows = await question.ExecuteReaderAsync(end.Token))
            while (await rows.ReadAsync(end.Token))
                if (Read<Machine>(rows.GetString(0)) is var machine) known[machine.number] = (machine, now);
        present = [.. known.Values.Select(one => one.machine)];
        foreach (var (number, _) in known.Where(one => now - one.Value.time > Patience)) wire.Do(() => Forget(number));
    }

    private void Forget(int number)
    {
        if (!known.TryRemove(number, out var gone)) return;
        present = [.. known.Values.Select(one => one.machine)];
        OnGone(gone.machine);
    }

    /// <summary>This server has ended, and nobody needs to wait for it.</summary>
    private sealed record Goodbye;
}
