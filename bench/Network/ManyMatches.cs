using Server;
using Server.Store;
using Server.Web;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Bench;

/// <summary>
/// Measures how a server copes with many matches at the same time. The clients run on the same machine, so a server that has a machine to itself can
/// run more matches.
/// </summary>
internal sealed class ManyMatches : IDisposable
{
    private static readonly TimeSpan quiet = TimeSpan.FromSeconds(5), time = TimeSpan.FromSeconds(20);

    private readonly string folder = Directory.CreateTempSubdirectory("velmora-bench-").FullName;
    private readonly GameServer server;
    private readonly WebServer webServer;
    private readonly HttpClient client;
    private readonly Players players;

    public ManyMatches()
    {
        server = new(new SqliteStore(folder));
        server.matches.Prepare();
        // so many connections, since all clients share one address
        webServer = new(Task.FromResult(server), new ServerOptions { port = 0 }, new ConnectionLimits(max: 100_000));
        client = new() { BaseAddress = new Uri($"http://127.0.0.1:{webServer.port}/") };
        players = new(client);
    }

    /// <param name="people">How many people are in each match. A person alone plays in a room against a computer player.</param>
    public async Task Measure(int matches, int people)
    {
        var all = await players.SignIn(matches, people);
        await using var others = new MenuVisitors(client);
        await Task.Delay(quiet); // until the code is compiled
        others.TakeTimes();
        await Task.Delay(quiet);
        var before = ResultTable.GetPercentile99(others.TakeTimes());
        await players.Gather(all, isRush: people == 1);
        ResultTable.Print($"running of {matches:n0} matches (people in each: {people})", -players.countPlaying / people,
            -matches * Players.LeastShare, "");
        players.TakeDelays();
        var work = Environment.CpuUsage.TotalTime;
        await Task.Delay(time);
        work = Environment.CpuUsage.TotalTime - work;
        ResultTable.Print("  99 % of all messages arrive within", ResultTable.GetPercentile99(players.TakeDelays()), 20, "ms");
        ResultTable.Print("  99 % of calls from menus before the matches", before, 50, "ms");
        ResultTable.Print("  99 % of calls from menus during the matches", ResultTable.GetPercentile99(others.TakeTimes()), 50, "ms");
        // other programs on the machine hardly change this figure
        ResultTable.Print("  busy processors, for the server and all clients", work / time, Environment.ProcessorCount / 2, "");
        ResultTable.Print("  memory for each match, with its clients", GC.GetTotalMemory(forceFullCollection: true) / 1e6 / matches, 10, "MB");
    }

    /// <summary>Measures the delays in matches, and then again while many other people chat and change settings in rooms.</summary>
    public async Task MeasureBesideRooms(int matches, int visitors)
    {
        var all = await players.SignIn(matches, people: 2);
        var addresses = new MatchAddress[visitors];
        await Parallel.ForAsync(0, visitors / RoomVisitors.InEach,
            async (i, _) => (await SignInFriends(RoomVisitors.InEach)).CopyTo(addresses, i * RoomVisitors.InEach));
        await players.Gather(all);
        await Task.Delay(quiet);
        await MeasureDelay($"99 % of messages in {matches:n0} matches arrive within");
        using var rooms = new RoomVisitors(addresses);
        await Task.Delay(quiet);
        await Task.Delay(quiet);
        var (news, lines, states) = (rooms.newsCount, rooms.linesCount, rooms.statesCount);
        await MeasureDelay($"  the same while {visitors:n0} people are in rooms");
        ResultTable.Print("  people in rooms", -rooms.count, -visitors, "");
        ResultTable.Print("  updates of rooms that they receive", -(rooms.newsCount - news) / time.TotalSeconds, -visitors, "/s");
        ResultTable.Print("  chat lines that they receive", -(rooms.linesCount - lines) / time.TotalSeconds, -3 * visitors, "/s");
        ResultTable.Print("  changes of friends' status that they receive", -(rooms.statesCount - states) / time.TotalSeconds, -visitors / 2, "/s");
    }

    public void Dispose()
    {
        players.Dispose();
        client.Dispose();
        webServer.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Signs in people who are all friends of each other.</summary>
    private async Task<MatchAddress[]> SignInFriends(int count)
    {
        var people = await Task.WhenAll(Enumerable.Range(0, count).Select(_ => ServerCaller.SignIn(client)));
        foreach (var person in people)
            foreach (var other in people.Where(other => other != person))
                await ServerCaller.Call(client, Calls.Friends.Add, new IdTO { id = other.userId }, person.token);
        return await Task.WhenAll(people.Select(person => ServerCaller.FindMatchServer(client, person.token!)));
    }

    private async Task MeasureDelay(string what)
    {
        players.TakeDelays();
        await Task.Delay(time);
        ResultTable.Print(what, ResultTable.GetPercentile99(players.TakeDelays()), 20, "ms");
    }
}
