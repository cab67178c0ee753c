using System.Collections.Concurrent;
using KX.Engine;
using Npgsql;

namespace Playthrough.ManyServers;

/// <summary>
/// Simulates many players on three servers with one database. One server hangs for a while, a newer version is added, one server is shut down
/// properly, the database fails for a while, and one server is killed. In spite of this, no player may lose anything that a server has confirmed, or
/// get it twice.
/// </summary>
/// <param name="database">The address of the database, with the rights to stop it. It must run on this computer, and nobody else may use it.</param>
internal sealed class SimulatedPlayers(string database) : IDisposable
{
    private const int People = 300, Servers = 3;

    /// <summary>The number of milliseconds between a player's requests. One player in ten uses the shorter pause.</summary>
    private const int Rest = 1500, ShortRest = 350;

    /// <summary>The maximum number of ticks for which a match has commands.</summary>
    private const int LongestOrders = 600;

    private static readonly TimeSpan calm = TimeSpan.FromSeconds(6), pause = TimeSpan.FromSeconds(3), outage = TimeSpan.FromSeconds(10),
        second = TimeSpan.FromSeconds(1), longestMatch = TimeSpan.FromSeconds(25);

    /// <summary>
    /// How long the first server hangs. Players repeat their requests on other servers. Before the first one continues with the old requests, they
    /// have time to send more requests than servers remember answers.
    /// </summary>
    private static readonly TimeSpan hang = LoadBalancer.longestWait + TimeSpan.FromSeconds(10);

    private static readonly ParallelOptions atOnce = new() { MaxDegreeOfParallelism = 30 };

    private readonly LoadBalancer loadBalancer = new();
    private ClusterServer[] servers = [];
    private long hangTime;

    public static async Task Play(string database)
    {
        WriteRules();
        using var simulatedPlayers = new SimulatedPlayers(database);
        try
        {
            await simulatedPlayers.Live();
        }
        catch
        {
            foreach (var server in simulatedPlayers.servers) Console.Error.WriteLine($"Log of the server at port {server.port}:\n{server.notes}\n");
            throw;
        }
    }

    public void Dispose()
    {
        foreach (var server in servers) server.Dispose();
        loadBalancer.Dispose();
    }

    private async Task Live()
    {
        var orders = Task.Run(() => new Orders(LongestOrders));
        servers = await Task.WhenAll(Enumerable.Range(0, Servers).Select(_ => Start(isNewer: false)));
        loadBalancer.Open(servers);
        using var client = new HttpClient(loadBalancer, disposeHandler: false) { BaseAddress = new("http://localhost") };
        var people = await Gather(client, await orders);
        using CancellationTokenSource tired = new(), end = new();
        var lives = Task.WhenAll(people.Select(person => Task.Run(() => person.Live(tired.Token, end.Token))));
        await Task.Delay(calm);
        servers = [.. servers.OrderByDescending(server => people.Count(person => person.lastPort == server.port))]; // the busiest server first
        var ending = await Disturb();
        tired.Cancel();
        for (var time = TimeSpan.Zero; time < longestMatch && people.Any(person => person.isBusy); time += second) await Task.Delay(second);
        foreach (var some in people.Where(person => person.isBusy).CountBy(person => person.place))
            Console.WriteLine($"{some.Value} players are still waiting ({some.Key})");
        end.Cancel();
        await lives;
        await Judge(people, await ending);
    }

    /// <summary>Lets the first server hang for a while, shuts down the second one, and kills the third one.</summary>
    /// <returns>Whether the second server ends by itself.</returns>
    private async Task<Task<bool>> Disturb()
    {
        var end = Task.Delay(hang);
        await HangAtWork();
        await Task.Delay(pause);
        servers = [.. servers, await Start(isNewer: true)];
        loadBalancer.Open(servers[1..]);
        await Task.Delay(pause);
        loadBalancer.Open(servers[2..]);
        var ending = servers[1].End(outage + 2 * longestMatch);
        await Task.Delay(pause);
        await DatabaseOutage.Make(database, outage);
        await end;
        servers[0].Resume();
        servers[2].Kill();
        loadBalancer.Open(servers[3..]);
        await Task.Delay(calm);
        return ending;
    }

    /// <summary>Lets the first server hang while requests are waiting for the database, so that it's in the middle of many of them.</summary>
    private async Task HangAtWork()
    {
        await using var source = NpgsqlDataSource.Create(database);
        await using var connection = await source.OpenConnectionAsync();
        await using var work = await connection.BeginTransactionAsync();
        await using var closing = new NpgsqlCommand("lock table people", connection, work);
        await closing.ExecuteNonQueryAsync();
        await Task.Delay(second);
        loadBalancer.Open(servers[1..]); // otherwise the load balancer would notice only after two seconds
        hangTime = TimeProvider.System.GetMonotonicTime();
        servers[0].Hang();
    }

    private Task<ClusterServer> Start(bool isNewer) => Task.Run(() => new ClusterServer(database, DataFolder.Path, People / Servers, isNewer));

    /// <summary>
    /// Writes rules that give players enough gems, count short matches as well, and give one point for each match. No victory brings gems, as the
    /// first ones of a hero would on some days.
    /// </summary>
    private static void WriteRules()
    {
        var folder = Directory.CreateDirectory(Path.Combine(DataFolder.Path, "content", "economy")).FullName;
        File.WriteAllText(Path.Combine(folder, "start.json"), """{ "reward.gems": 1000 }""");
        File.WriteAllText(Path.Combine(folder, "matches.json"), """
            { "shortestSeconds": 1, "earlyDefeatsADay": 99, "giftsADay": 99, "daily.gemsEvery": 0, "win.experience": 1, "defeat.experience": 1 }
            """);
    }

    /// <summary>Signs in the players, in pairs of friends.</summary>
    private static async Task<SimulatedPlayer[]> Gather(HttpClient client, Orders orders)
    {
        var people = Enumerable.Range(0, People).Select(i => new SimulatedPlayer(client, i % 10 == 0 ? ShortRest : Rest)).ToArray();
        await Parallel.ForEachAsync(people, atOnce, async (person, _) => await person.SignIn());
        await Parallel.ForAsync(0, People, atOnce, async (i, _) => await people[i].Meet(people[i ^ 1], orders));
        return people;
    }

    private async Task Judge(SimulatedPlayer[] people, bool hasEnded)
    {
        var errors = new ConcurrentBag<string>();
        if (!hasEnded) errors.Add("The server that was asked to shut down hasn't ended by itself");
        // on a busy computer, most matches end together with their server; without any finished match, this test would prove nothing
        if (people.Count(person => person.lines > 0 && person.matches > 0) < People / 10)
            errors.Add("Too few players could chat and finish a match");
        await Parallel.ForEachAsync(people, atOnce, async (person, _) =>
        {
            foreach (var error in await person.FindErrors([servers[0].port, servers[2].port])) errors.Add(error);
        });
        var ways = people.Select(person => person.GetTimeToMove(servers[0].port, hangTime)).OfType<long>().ToArray();
        if (ways.Length == 0) errors.Add("No player was connected to the server that hung");
        else if (ways.Max() == long.MaxValue) errors.Add("A player never found another server");
        Console.WriteLine($"{People} people on {Servers} servers: {people.Sum(person => person.changes):n0} changes, "
            + $"{people.Sum(person => person.lines):n0} lines and {people.Sum(person => person.matches):n0} matches, "
            + $"{errors.Count} errors. "
            + $"{ways.Length} players had to leave the server that hung, within {ways.DefaultIfEmpty().Max() / 1000.0:0.0} seconds");
        if (!errors.IsEmpty) throw new InvalidOperationException(string.Join('\n', errors));
    }
}
