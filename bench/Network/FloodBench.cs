using System.Buffers;
using System.Net.Sockets;
using System.Text;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Bench;

/// <summary>Whether other players notice a client that floods the server with messages or calls.</summary>
internal static class FloodBench
{
    private const int Matches = 20;

    private static readonly TimeSpan quiet = TimeSpan.FromSeconds(5), time = TimeSpan.FromSeconds(15), look = TimeSpan.FromMilliseconds(100);

    public static async Task Run()
    {
        await Measure("without an attack", (_, _) => Task.CompletedTask);
        await Measure("during a flood of invitations", Invite);
        await Measure("during a flood of new rooms", OpenRooms);
        await Measure("during a flood of reported battles", Floods.ReportBattles);
        await Measure("during a flood of invalid headers", Floods.NameWrongPort);
    }

    private static async Task Measure(string what, Func<HttpClient, CancellationToken, Task> flood)
    {
        using var server = new ServerProcess();
        var client = server.client;
        using var players = new Players(client);
        await players.Gather(await players.SignIn(Matches, people: 2));
        var callers = new MenuVisitors(client);
        var roomOpeners = new RoomOpeners(client);
        await Task.Delay(quiet); // until the code is compiled
        players.TakeDelays();
        callers.TakeTimes();
        lock (roomOpeners.times) roomOpeners.times.Clear();
        var logLength = server.logLength;
        using var end = new CancellationTokenSource(time);
        var flooding = flood(client, end.Token);
        var memory = server.memory;
        for (; !end.IsCancellationRequested; await Task.Delay(look)) memory = long.Max(memory, server.memory);
        await Task.WhenAll(flooding, callers.DisposeAsync().AsTask(), roomOpeners.DisposeAsync().AsTask()); // unfinished calls count, too
        ResultTable.Print($"99 % of calls {what}", ResultTable.GetPercentile99(callers.TakeTimes()), 200, "ms");
        ResultTable.Print("  99 % of entries into a room", ResultTable.GetPercentile99(roomOpeners.times), 200, "ms");
        ResultTable.Print("  99 % of messages in matches", ResultTable.GetPercentile99(players.TakeDelays()), 50, "ms");
        ResultTable.Print("  running matches", -players.countPlaying / 2, -Matches * Players.LeastShare, "");
        ResultTable.Print("  memory of the server", memory / 1e6, 300, "MB");
        ResultTable.Print("  new text in its log", (server.logLength - logLength) / 1e3, 10, "KB");
    }

    private static async Task Invite(HttpClient client, CancellationToken end)
    {
        var victim = await ServerCaller.SignIn(client);
        var connection = new TcpConnector();
        connection.Connect(await ServerCaller.FindMatchServer(client, victim.token!));
        var attacker = await ServerCaller.SignIn(client);
        var message = new Message(MessageName.InvitePartner, JSON.Serialize(new PartnerInviteTO { userId = victim.userId }));
        await Floods.Talk(await ServerCaller.FindMatchServer(client, attacker.token!), message, end);
        connection.Close();
    }

    private static async Task OpenRooms(HttpClient client, CancellationToken end)
    {
        var attacker = await ServerCaller.SignIn(client);
        var message = new Message(MessageName.CustomCreate, JSON.Serialize(new Matching.Parameters { exact = RulesHash.Current }));
        await Floods.Talk(await ServerCaller.FindMatchServer(client, attacker.token!), message, end);
    }
}

/// <summary>Attacks by which a client can try to keep a server from answering other players. Each attack continues until it is cancelled.</summary>
internal static class Floods
{
    private const int MessageConnections = 30, WordsOnEach = 900, Strangers = 60, EmptyBattles = 170_000, Connections = 16, CallsOnEach = 40;

    /// <summary>How long an attacker waits until the next connection or call.</summary>
    private static readonly TimeSpan timeOfConnection = TimeSpan.FromSeconds(0.5);

    /// <summary>One player sends the same message on many connections.</summary>
    public static Task Talk(MatchAddress address, Message message, CancellationToken end)
    {
        var words = new ArrayBufferWriter<byte>();
        MessageCodec.Write(new(MessageName.Connect, address.ticket), words);
        for (var i = 0; i < WordsOnEach; i++) MessageCodec.Write(message, words);
        return Send(address.host, address.port, words.WrittenMemory, MessageConnections, end);
    }

    /// <summary>Callers who haven't signed in send a Host header with an invalid port, which the server has to refuse.</summary>
    public static Task NameWrongPort(HttpClient server, CancellationToken end)
    {
        string[] head = [$"POST /{Calls.SignIn.GetEntryPoint.path} HTTP/1.1", "Host: 127.0.0.1:99999", "Content-Type: application/json",
            "Content-Length: 11"];
        var call = string.Join("\r\n", [.. head, "", """{"data":{}}"""]);
        var calls = Encoding.ASCII.GetBytes(string.Concat(Enumerable.Repeat(call, CallsOnEach)));
        return Send(server.BaseAddress!.Host, server.BaseAddress.Port, calls, Connections, end);
    }

    /// <summary>Callers who haven't signed in report very many empty battles.</summary>
    public static async Task ReportBattles(HttpClient server, CancellationToken end)
    {
        var text = $$$"""{"data":{"items":[{{{string.Join(',', Enumerable.Repeat("{}", EmptyBattles))}}}]}}""";
        await Task.WhenAll(Enumerable.Range(0, Strangers).Select(async _ =>
        {
            while (!end.IsCancellationRequested)
            {
                using var content = new StringContent(text, Encoding.UTF8, "application/json");
                try
                {
                    using var response = await server.PostAsync(Calls.Campaign.ReportBattles.path, content, end);
                }
                catch (Exception error) when (error is HttpRequestException or OperationCanceledException) { } // the server has closed the connection
                await Task.Delay(timeOfConnection, CancellationToken.None);
            }
        }));
    }

    /// <summary>Sends the same data on many connections, and never reads the answers.</summary>
    /// <param name="count">How many connections are open at the same time.</param>
    private static Task Send(string host, int port, ReadOnlyMemory<byte> words, int count, CancellationToken end)
        => Task.WhenAll(Enumerable.Range(0, count).Select(async _ =>
        {
            while (!end.IsCancellationRequested)
            {
                using var connection = new Socket(SocketType.Stream, ProtocolType.Tcp);
                var pause = Task.Delay(timeOfConnection, CancellationToken.None);
                try
                {
                    await connection.ConnectAsync(host, port, end);
                    await connection.SendAsync(words, end);
                }
                catch (Exception error) when (error is SocketException or OperationCanceledException) { } // the server has closed the connection
                await pause;
            }
        }));
}
