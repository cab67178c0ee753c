using System.Diagnostics;
using Server.Web;
using VL2.ServerApi;

namespace Bench;

/// <summary>
/// How quickly the game server is there and answers many people, over the network of this machine. Those who call run on the same
/// processor, so a server alone does more.
/// </summary>
internal static class ServerBench
{
    private const int People = 1000, AtOnce = 32;
    private static readonly TimeSpan time = TimeSpan.FromSeconds(5);

    public static async Task Run()
    {
        var folder = Directory.CreateTempSubdirectory("velmora-bench-").FullName;
        try
        {
            var start = Stopwatch.GetTimestamp();
            var options = new ServerOptions { folder = folder, port = 0 };
            using var server = RunningServer.TryStart(options)!;
            Figure.PrintHead();
            Figure.Print("start", Stopwatch.GetElapsedTime(start).TotalMilliseconds, 100, "ms");
            using var client = new HttpClient { BaseAddress = new Uri($"http://localhost:{server.port}/") };
            // opens the connections, whose memory belongs to nobody
            await Task.WhenAll(Enumerable.Range(0, AtOnce).Select(_ => Caller.SignIn(client)));
            var memory = GC.GetTotalMemory(forceFullCollection: true);
            await MeasureCalls(client);
            Figure.Print("memory a profile", (GC.GetTotalMemory(forceFullCollection: true) - memory) / 1e3 / People, 10, "KB");
            Figure.Print("disk a profile", new FileInfo(Path.Combine(folder, "people.db")).Length / 1e3 / People, 50, "KB");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <param name="servers">Each call reaches the next one of them.</param>
    /// <returns>The tokens of those who have called.</returns>
    public static async Task<string[]> MeasureCalls(params HttpClient[] servers)
    {
        var (tokens, versions) = (new string[People], new string[People]);
        await Parallel.ForAsync(0, People, async (i, _) =>
        {
            tokens[i] = (await Caller.SignIn(servers[i % servers.Length])).token!;
            await Call(i, Calls.Profile.Get, new ProfileRequestTO());
        });
        await Measure("writing", 2_000, i => Call(i, Calls.Profile.SetSharedData, new ProfileSetSharedDataTO { data = $$"""{"c":{{i}}}""" }));
        await Measure("reading", 10_000, i => Caller.Do(servers[i % servers.Length], Calls.Profile.Get, new ProfileRequestTO(), tokens[i % People]));
        return tokens;

        async Task Call(int i, Call call, ModelTO request)
        {
            var person = i % People;
            versions[person] = Caller.ReadVersion(await Caller.Do(servers[i % servers.Length], call, request, tokens[person], versions[person]));
        }
    }

    private static async Task Measure(string what, double aim, Func<int, Task> call)
    {
        await Repeat(time); // until the code is compiled for good
        var before = Environment.CpuUsage.TotalTime;
        var times = await Repeat(time);
        var work = (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / times.Count;
        Figure.Print($"{what} calls a second", -times.Count / time.TotalSeconds, -aim, "");
        Figure.Print("  99 % of them take less than", times[times.Count * 99 / 100], 20, "ms");
        // unlike the others, this says the same when other programs keep the machine busy
        Figure.Print("  processor time of each, in this program", work, Environment.ProcessorCount * 1000 / aim, "ms");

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
