/*
 * Runs a whole scenario from start to verdict: it writes the rules, starts the servers, lets
 * simulated people live behind a gate that knows which ports are open, and disturbs the servers
 * and the database meanwhile. People are then told to begin nothing new, get time to finish, and
 * are told to leave. Only after that are they asked for faults, which are collected from all of
 * them and decide between a printed summary and an exception. The order of the server array
 * matters throughout, because its positions determine who is killed, who is ended and which ports
 * are open.
 */
using System.Collections.Concurrent;
using KX.Engine;

namespace Playthrough.ManyServers;

/// <summary>
/// Many people on three servers with one database. One server is killed, one with a newer program comes, one is ended politely, and the database is
/// away for a while. All the same nobody loses anything that a server has answered, or gets it twice.
/// </summary>
internal static class Town
{
    /// <summary>
    /// People must be even, because friends are paired by index. Each server, including the newer
    /// one, is given 300 / 3 = 100.
    /// </summary>
    private const int People = 300, Servers = 3;

    /// <summary>In ticks.</summary>
    private const int LongestOrders = 600;

    private static readonly TimeSpan calm = TimeSpan.FromSeconds(8), pause = TimeSpan.FromSeconds(4), outage = TimeSpan.FromSeconds(10),
        second = TimeSpan.FromSeconds(1), longestMatch = TimeSpan.FromSeconds(25);

    private static readonly ParallelOptions atOnce = new() { MaxDegreeOfParallelism = 30 };

    /// <param name="database">Of somebody who may also end it. It runs on this machine, and nobody else needs it.</param>
    public static async Task Play(string database)
    {
        WriteRules();
        // Recording the orders overlaps with starting the servers, and is awaited only when people
        // gather.
        var preparing = Task.Run(() => new Orders(LongestOrders));
        var servers = await Task.WhenAll(Enumerable.Range(0, Servers).Select(_ => Task.Run(() => Start())));
        try
        {
            using var gate = new Gate();
            using var calls = new HttpClient(gate) { BaseAddress = new("http://localhost") };
            Open(servers);
Console.Error.WriteLine($"T0 {DateTime.UtcNow:mm:ss}");
            var people = await Gather(calls, await preparing);
Console.Error.WriteLine($"T1 {DateTime.UtcNow:mm:ss}");
            using CancellationTokenSource tired = new(), end = new();
            var lives = Task.WhenAll(people.Select(person => Task.Run(() => person.Live(tired.Token, end.Token))));
            await Task.Delay(calm);

            var killed = servers[0];
            killed.Kill();
Console.Error.WriteLine($"T2 {DateTime.UtcNow:mm:ss}");
            await Task.Delay(pause);
            // The killed server stays at index 0, so that its notes can still be printed and it is
            // disposed of at the end. The newcomer gets index 3, so [1..] opens three servers and,
            // later, [2..] opens two.
            servers = [.. servers, await Task.Run(() => Start(isNewer: true))];
            Open(servers[1..]);
Console.Error.WriteLine($"T3 {DateTime.UtcNow:mm:ss}");
            await Task.Delay(pause);
            Open(servers[2..]);
            // Not awaited here, so that the database outage begins while this server may still be
            // ending. Its port was closed at the gate first. The time passed is 10 + 25 = 35
            // seconds.
            var ending = servers[1].End(outage + longestMatch);
            await Task.Delay(pause);
            await Outage.Make(database, outage);
Console.Error.WriteLine($"T4 {DateTime.UtcNow:mm:ss}");
            await Task.Delay(calm);

            tired.Cancel();
Console.Error.WriteLine($"T5 {DateTime.UtcNow:mm:ss}");
            // Checks about once a second, and goes on after 25 rounds even if somebody is still
            // busy.
            for (var time = TimeSpan.Zero; time < longestMatch && people.Any(person => person.isBusy); time += second) await Task.Delay(second);
            end.Cancel();
Console.Error.WriteLine($"T6 {DateTime.UtcNow:mm:ss}");
            // Rethrows any exception from a person's life, and ensures that nobody is still acting
            // when the faults are sought.
            await lives;
Console.Error.WriteLine($"T7 {DateTime.UtcNow:mm:ss}");
            var faults = new ConcurrentBag<string>();
            await Parallel.ForEachAsync(people, atOnce, async (person, _) =>
            {
                foreach (var fault in await person.FindFaults(killed.port)) faults.Add(fault);
            });
Console.Error.WriteLine($"T8 {DateTime.UtcNow:mm:ss}");
            if (!await ending) faults.Add("The server that was ended politely has not ended by itself");
            Tell(people, faults);

            // Replaces the gate's whole list of ports; it neither starts nor stops a server.
            void Open(TownServer[] open) => gate.ports = [.. open.Select(server => server.port)];
        }
        catch
        {
            foreach (var server in servers) Console.Error.WriteLine($"The server at port {server.port} has said:\n{server.notes}\n");
            throw;
        }
        finally
        {
            foreach (var server in servers) server.Dispose();
        }

        TownServer Start(bool isNewer = false) => new(database, DataFolder.Path, People / Servers, isNewer);
    }

    /// <summary>People have enough gems. Short matches count as well, and each brings one point.</summary>
    private static void WriteRules()
    {
        // Works on repeated runs too: an existing folder is accepted, and the files are
        // overwritten. It must happen before the servers start, as they are given the same data
        // folder.
        var folder = Directory.CreateDirectory(Path.Combine(DataFolder.Path, "content", "economy")).FullName;
        File.WriteAllText(Path.Combine(folder, "start.json"), """{ "reward.gems": 1000 }""");
        File.WriteAllText(Path.Combine(folder, "matches.json"), """
            { "shortestSeconds": 1, "earlyDefeatsADay": 99, "giftsADay": 99, "win.experience": 1, "defeat.experience": 1 }
            """);
    }

    /// <summary>Each has a friend.</summary>
    private static async Task<Inhabitant[]> Gather(HttpClient calls, Orders orders)
    {
        var people = Enumerable.Range(0, People).Select(_ => new Inhabitant(calls)).ToArray();
        await Parallel.ForEachAsync(people, atOnce, async (person, _) => await person.SignIn());
        // Flipping the lowest bit pairs neighbours: 0 with 1, 298 with 299. Everybody has signed
        // in by now, because the previous loop was awaited.
        await Parallel.ForAsync(0, People, atOnce, async (i, _) => await people[i].Meet(people[i ^ 1], orders));
        return people;
    }

    private static void Tell(Inhabitant[] people, IReadOnlyCollection<string> faults)
    {
        Console.WriteLine($"{People} people on {Servers} servers: {people.Sum(person => person.changes):n0} changes, "
            + $"{people.Sum(person => person.lines):n0} lines and {people.Sum(person => person.matches):n0} matches, {faults.Count} faults");
        // Thrown inside the try block of Play, so the servers' notes are printed before the
        // exception reaches the caller.
        if (faults.Count > 0) throw new InvalidOperationException(string.Join('\n', faults));
    }
}
