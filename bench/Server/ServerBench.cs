using System.Diagnostics;
using Server.Web;
using VL2.ServerApi;

namespace Bench;

/// <summary>
/// How quickly the game server starts and answers calls, and how much memory and disk space each player needs. The callers run on the same machine,
/// so a server that has a machine to itself can answer more calls.
/// </summary>
internal static class ServerBench
{
    private const int People = 1000, AtOnce = 32;
    private static readonly TimeSpan time = TimeSpan.FromSeconds(5);

    public static async Task Run()
    {
        ResultTable.PrintHead();
        await MeasurePeople();
        using var server = new ServerProcess(); // a separate process, with the server's own settings for garbage collection
        await MeasureCalls(server);
    }

    /// <summary>Measures how long a server takes to start, and how much memory and disk space each player needs.</summary>
    private static async Task MeasurePeople()
    {
        var folder = Directory.CreateTempSubdirectory("velmora-bench-").FullName;
        try
        {
            var start = Stopwatch.GetTimestamp();
            var options = new ServerOptions { folder = folder, port = 0 };
            using var server = RunningServer.TryStart(options)!;
            ResultTable.Print("starting the server", Stopwatch.GetElapsedTime(start).TotalMilliseconds, 100, "ms");
            using var client = new HttpClient { BaseAddress = new Uri($"http://127.0.0.1:{server.port}/") };
            // opens the connections first, so that their memory doesn't count for the players
            await Task.WhenAll(Enumerable.Range(0, AtOnce).Select(_ => ServerCaller.SignIn(client)));
            var memory = GC.GetTotalMemory(forceFullCollection: true);
            await SignIn(client);
            ResultTable.Print("memory for each player", (GC.GetTotalMemory(forceFullCollection: true) - memory) / 1e3 / People, 10, "KB");
            ResultTable.Print("disk space for each player", new FileInfo(Path.Combine(folder, "people.db")).Length / 1e3 / People, 50, "KB");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <param name="servers">The servers that are called in turn.</param>
    /// <returns>The tokens of the callers.</returns>
    public static async Task<string[]> MeasureCalls(params IReadOnlyList<ServerProcess> servers)
    {
        var (tokens, versions) = await SignIn([.. servers.Select(server => server.client)]);
        await Measure(servers, "writing", 2_000,
            i => Call(i, Calls.Profile.SetSharedData, new ProfileSetSharedDataTO { data = $$"""{"c":{{i}}}""" }));
        await Measure(servers, "reading", 10_000,
            i => ServerCaller.Do(servers[i % servers.Count].client, Calls.Profile.Get, new ProfileRequestTO(), tokens[i % People]));
        return tokens;

        async Task Call(int i, Call call, ModelTO request)
        {
            var person = i % People;
            var response = await ServerCaller.Do(servers[i % servers.Count].client, call, request, tokens[person], versions[person]);
            versions[person] = ServerCaller.ReadVersion(response);
        }
    }

    /// <returns>The tokens of new players, and the versions of their documents that the clients know.</returns>
    private static async Task<(string[] tokens, string[] versions)> SignIn(params HttpClient[] servers)
    {
        var (tokens, versions) = (new string[People], new string[People]);
        await Parallel.ForAsync(0, People, async (i, _) =>
        {
            var server = servers[i % servers.Length];
            tokens[i] = (await ServerCaller.SignIn(server)).token!;
            versions[i] = ServerCaller.ReadVersion(await ServerCaller.Do(server, Calls.Profile.Get, new ProfileRequestTO(), tokens[i]));
        });
        return (tokens, versions);
    }

    private static async Task Measure(IReadOnlyList<ServerProcess> servers, string what, double aim, Func<int, Task> call)
    {
        await Repeat(time); // until the code is fully compiled
        var before = CountWork();
        var times = await Repeat(time);
        var work = (CountWork() - before) / times.Count;
        ResultTable.Print($"{what} calls per second", -times.Count / time.TotalSeconds, -aim, "");
        ResultTable.Print("  99 % of them take less than", times[times.Count * 99 / 100], 20, "ms");
        // other programs on the machine hardly change this figure
        ResultTable.Print("  processor time of the server for each", work, Environment.ProcessorCount * 1000 / aim, "ms");

        double CountWork() => servers.Sum(server => server.work.TotalMilliseconds);

        async Task<List<double>> Repeat(TimeSpan time)
        {
            var (all, next, begin) = (new List<double>(), 0, Stopwatch.GetTimestamp());
            await Task.WhenAll(Enumerable.Range(0, AtOnce).Select(_ => Task.Run(async () =>
            {
                var own = new List<double>();
                while (Stopwatch.GetElapsedTime(begin) < time)
                {
                    var start = Stopwatch.GetTimestamp();
                    await call(Interlocked.Increment(ref next));
                    own.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                }
                lock (all) all.AddRange(own);
            })));
            all.Sort();
            return all;
        }
    }
}
