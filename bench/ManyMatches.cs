using System.Diagnostics;
using Server;
using Server.Store;
using Server.Tests.Battles.Played;
using Server.Web;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Bench;

/// <summary>
/// How many matches one machine leads at the same time, through real lines. Those who play run on the same processor, so a server alone does more.
/// </summary>
internal sealed class ManyMatches : IDisposable
{
    private const string Map = "maps/two-fords";
    private const int Threads = 4, FrameTime = 33, Steps = 16, LongestOrders = 3000;

    /// <summary>Some look at how their last match has ended, or for the next one.</summary>
    private const double LeastShare = 0.8;

    private static readonly TimeSpan quiet = TimeSpan.FromSeconds(5), time = TimeSpan.FromSeconds(20), longestStart = TimeSpan.FromSeconds(60);

    private readonly string folder = Directory.CreateTempSubdirectory("velmora-bench-").FullName;
    private readonly GameServer server;
    private readonly WebServer door;
    private readonly HttpClient calls;
    private readonly NetworkPackage[] orders = Record();
    private readonly List<long> delays = [];
    private volatile LightClient[] clients = [];
    private volatile bool isOver;

    public ManyMatches()
    {
        server = new(new SqliteStore(folder));
        server.matches.Prepare();
        door = new(Task.FromResult(server), new ServerOptions { port = 0 }, new Crowd(most: 100_000)); // all come from this machine
        calls = new() { BaseAddress = new Uri($"http://localhost:{door.port}/") };
        for (var i = 0; i < Threads; i++)
        {
            var part = i;
            new Thread(() => Play(part)) { IsBackground = true }.Start();
        }
    }

    /// <param name="people">In each match; computer players take the other places. Whoever is alone presses "Play" in the same moment as all others.</param>
    public async Task Measure(int matches, int people)
    {
        var all = new LightClient[matches * people];
        await Parallel.ForAsync(0, all.Length, async (i, _) => all[i] = await Enter(matcher: people == 1 ? i + 1 << 8 : 0));
        await using var others = new Callers(calls);
        await Task.Delay(quiet); // until the code is compiled
        others.TakeTimes();
        await Task.Delay(quiet);
        var before = Figure.GetMost(others.TakeTimes());
        await Gather(all, isRush: people == 1);
        Figure.Print($"of {matches:n0} matches of {people} go on", -clients.Count(client => client.isPlaying) / people, -matches * LeastShare, "");
        lock (delays) delays.Clear();
        var work = Environment.CpuUsage.TotalTime;
        await Task.Delay(time);
        work = Environment.CpuUsage.TotalTime - work;
        lock (delays) Figure.Print("  99 % of all words are underway for less than", Figure.GetMost(delays), 20, "ms");
        Figure.Print("  99 % of the calls of others before take less than", before, 50, "ms");
        Figure.Print("  99 % of their calls since then take less than", Figure.GetMost(others.TakeTimes()), 50, "ms");
        // unlike the others, this says the same when other programs keep the machine busy
        Figure.Print("  processors that are busy with it, for both sides", work / time, Environment.ProcessorCount / 2, "");
        Figure.Print("  memory of each match, for both sides", GC.GetTotalMemory(forceFullCollection: true) / 1e6 / matches, 10, "MB");
    }

    /// <summary>Whether those who play notice that many others sit in rooms meanwhile, talk, and change something there all the time.</summary>
    public async Task MeasureBesideRooms(int matches, int visitors)
    {
        var all = new LightClient[2 * matches];
        await Parallel.ForAsync(0, all.Length, async (i, _) => all[i] = await Enter(matcher: 0));
        var addresses = new MatchAddress[visitors];
        await Parallel.ForAsync(0, visitors / RoomVisitors.InEach, async (i, _) => (await SignInFriends(RoomVisitors.InEach)).CopyTo(addresses, i * RoomVisitors.InEach));
        await Gather(all, isRush: false);
        await Task.Delay(quiet);
        await MeasureDelay($"99 % of all words in {matches:n0} matches need less than");
        using var rooms = new RoomVisitors(addresses);
        await Task.Delay(quiet);
        await Task.Delay(quiet);
        var (news, lines, states) = (rooms.newsCount, rooms.linesCount, rooms.statesCount);
        await MeasureDelay($"  the same beside {visitors:n0} people in rooms");
        Figure.Print("  so many of these are in one", -rooms.count, -visitors, "");
        Figure.Print("  changes of which somebody hears there", -(rooms.newsCount - news) / time.TotalSeconds, -visitors, "/s");
        Figure.Print("  lines that somebody hears", -(rooms.linesCount - lines) / time.TotalSeconds, -3 * visitors, "/s");
        Figure.Print("  friends of whom somebody hears that they go or come", -(rooms.statesCount - states) / time.TotalSeconds, -visitors / 2, "/s");
    }

    public void Dispose()
    {
        isOver = true;
        calls.Dispose();
        door.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private async Task Gather(LightClient[] all, bool isRush)
    {
        foreach (var client in all)
        {
            client.Start();
            if (!isRush) await Task.Delay(5); // or all would do the same at the same moment
        }
        clients = all;
        var begin = Stopwatch.GetTimestamp();
        while (all.Count(client => client.isPlaying) < all.Length * LeastShare && Stopwatch.GetElapsedTime(begin) < longestStart) await Task.Delay(100);
    }

    /// <param name="matcher">People with different ones never meet. Its lowest byte is the type of the match.</param>
    private async Task<LightClient> Enter(int matcher)
    {
        var person = await Caller.SignIn(calls);
        var wish = new Matching.Parameters { matcher = matcher, mapId = SeededMatch.Create(Map, 1).mapId };
        return new(person.userId, await FindWay(person.token!), wish, orders);
    }

    /// <summary>Each knows all others.</summary>
    private async Task<MatchAddress[]> SignInFriends(int count)
    {
        var people = await Task.WhenAll(Enumerable.Range(0, count).Select(_ => Caller.SignIn(calls)));
        foreach (var person in people)
            foreach (var other in people.Where(other => other != person))
                await Caller.Call(calls, Calls.Friends.Add, new IdTO { id = other.userId }, person.token);
        return await Task.WhenAll(people.Select(person => FindWay(person.token!)));
    }

    private async Task<MatchAddress> FindWay(string token)
        => MatchAddress.Of(await Caller.Call(calls, Calls.Matches.ChooseServer, new ChooseGameServerTO { exact = RulesMark.Current }, token))!;

    private async Task MeasureDelay(string what)
    {
        lock (delays) delays.Clear();
        await Task.Delay(time);
        lock (delays) Figure.Print(what, Figure.GetMost(delays), 20, "ms");
    }

    /// <summary>One after the other gets its frame, since people don't all speak at the same moment.</summary>
    private void Play(int part)
    {
        for (var step = 0; !isOver; step = (step + 1) % Steps)
        {
            for (var (i, present) = (part + Threads * step, clients); i < present.Length; i += Threads * Steps)
            {
                present[i].Update();
                if (present[i].delays.Count == 0) continue;
                lock (delays) delays.AddRange(present[i].delays);
                present[i].delays.Clear();
            }
            Thread.Sleep(FrameTime / Steps);
        }
    }

    /// <summary>What two people do in a match. Each gives nearly one order a second, which is more than most do.</summary>
    private static NetworkPackage[] Record()
    {
        for (var seed = 1; ; seed++)
        {
            var match = SeededMatch.Create(Map, seed, 1, 2);
            var battle = new Battle(SeededMatch.records.Create(match, match.CreateParameters()));
            battle.Load();
            battle.Start();
            new RandomOrders(battle, seed).Play(LongestOrders);
            if (!battle.isOver) return [.. battle.network.playedCommands];
        }
    }
}
