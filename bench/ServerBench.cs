using System.Diagnostics;
using Cluster;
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

    /// <param name="database">Where people are kept, as Npgsql reads it; on this machine if none is given.</param>
    public static async Task Run(string? database = null)
    {
        var folder = Directory.CreateTempSubdirectory("velmora-bench-").FullName;
        try
        {
            var start = Stopwatch.GetTimestamp();
            var options = new ServerOptions { folder = folder, port = 0 };
            using var server = database == null ? RunningServer.TryStart(options)!
                : new RunningServer(options, () => SharedPeople.Open(database).GetAwaiter().GetResult());
            Figure.PrintHead();
            Figure.Print("start", Stopwatch.GetElapsedTime(start).TotalMilliseconds, 100, "ms");
            using var client = new HttpClient { BaseAddress = new Uri($"http://localhost:{server.port}/") };
            // opens the connections, whose memory belongs to nobody
            await Task.WhenAll(Enumerable.Range(0, AtOnce).Select(_ => Caller.SignIn(client)));
            var memory = GC.GetTotalMemory(forceFullCollection: true);
            var (tokens, versions) = (new string[People], new string[People]);
            await Parallel.ForAsync(0, People, async (i, _) =>
            {
                tokens[i] = (await Caller.SignIn(client)).token!;
                versions[i] = Caller.ReadVersion(await Caller.Do(client, Calls.Profile.Get, new ProfileRequestTO(), tokens[i]));
            });
            await Measure("writing", 2_000, async i =>
            {
                var choice = new ProfileSetSharedDataTO { data = $$"""{"c":{{i}}}""" };
                versions[i
                    % People] = Caller.ReadVersion(await Caller.Do(client, Calls.Profile.SetSharedData, choice, tokens[i % People],
                        versions[i % People]));
            });
            await Measure("reading", 10_000, i => Caller.Do(client, Calls.Profile.Get, new ProfileRequestTO(), tokens[i % People]));
            Figure.Print("memory a profile", (GC.GetTotalMemory(forceFullCollection: true) - memory) / 1e3 / People, 10, "KB");
            if (database == null) Figure.Print("disk a profile", new FileInfo(Path.Combine(folder, "people.db")).Length / 1e3 / People, 50, "KB");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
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
        Figure.Print("  processor time of each, for both sides", work, Environment.ProcessorCount * 1000 / aim, "ms");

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
