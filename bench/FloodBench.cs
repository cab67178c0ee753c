using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Bench;

/// <summary>Whether everybody else notices somebody who wants to keep the server from answering them.</summary>
internal static class FloodBench
{
    private const int Matches = 20;

    private static readonly TimeSpan quiet = TimeSpan.FromSeconds(5), time = TimeSpan.FromSeconds(15), look = TimeSpan.FromMilliseconds(100);

    public static async Task Run()
    {
        await Measure("nobody means harm", (_, _) => Task.CompletedTask);
        await Measure("somebody invites without end", Invite);
        await Measure("somebody opens rooms without end", OpenRooms);
        await Measure("a stranger tells of battles", Floods.TellOfBattles);
        await Measure("a stranger names a wrong port", Floods.NameWrongPort);
    }

    private static async Task Measure(string what, Func<HttpClient, CancellationToken, Task> flood)
    {
        using var server = new ServerProcess();
        var calls = server.client;
        using var players = new Players(calls);
        await players.Gather(await players.SignIn(Matches, people: 2));
        var callers = new Callers(calls);
        var seekers = new RoomSeekers(calls);
        await Task.Delay(quiet); // until the code is compiled
        players.TakeDelays();
        callers.TakeTimes();
        lock (seekers.times) seekers.times.Clear();
        var logLength = server.logLength;
        using var end = new CancellationTokenSource(time);
        var flooding = flood(calls, end.Token);
        var memory = server.memory;
        for (; !end.IsCancellationRequested; await Task.Delay(look)) memory = long.Max(memory, server.memory);
        await Task.WhenAll(flooding, callers.DisposeAsync().AsTask(), seekers.DisposeAsync().AsTask()); // also who still waits for an answer counts
        Figure.Print($"99 % of calls while {what}", Figure.GetMost(callers.TakeTimes()), 200, "ms");
        Figure.Print("  99 % of the ways into a room", Figure.GetMost(seekers.times), 200, "ms");
        Figure.Print("  99 % of the words in matches", Figure.GetMost(players.TakeDelays()), 50, "ms");
        Figure.Print("  matches that go on", -players.countPlaying / 2, -Matches * Players.LeastShare, "");
        Figure.Print("  memory of the server", memory / 1e6, 300, "MB");
        Figure.Print("  news in its log", (server.logLength - logLength) / 1e3, 10, "KB");
    }

    private static async Task Invite(HttpClient calls, CancellationToken end)
    {
        var victim = await Caller.SignIn(calls);
        var line = new TcpConnector();
        line.Connect(await Caller.FindWay(calls, victim.token!));
        var attacker = await Caller.SignIn(calls);
        var word = new Message(MessageName.InvitePartner, JSON.Serialize(new PartnerInviteTO { userId = victim.userId }));
        await Floods.Talk(await Caller.FindWay(calls, attacker.token!), word, end);
        line.Close();
    }

    private static async Task OpenRooms(HttpClient calls, CancellationToken end)
    {
        var attacker = await Caller.SignIn(calls);
        var word = new Message(MessageName.CustomCreate, JSON.Serialize(new Matching.Parameters { exact = RulesMark.Current }));
        await Floods.Talk(await Caller.FindWay(calls, attacker.token!), word, end);
    }
}
