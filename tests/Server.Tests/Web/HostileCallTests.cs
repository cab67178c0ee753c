using System.Net;
using System.Net.Sockets;
using System.Text;
using KX.Engine;
using Server.Store;
using Server.Web;
using VL2.ServerApi;

namespace Server.Tests.Web;

/// <summary>Anyone can send anything. This must cost the server little, and not affect others.</summary>
[Collection(nameof(NonParallelTests))]
public sealed class HostileCallTests : IDisposable
{
    private readonly GameServer heart;
    private readonly WebServer web;
    private readonly HttpClient client = new();
    private long now = 1_000_000;

    public HostileCallTests()
    {
        heart = new(new MemoryStore(), new SimulatedClock(() => now), owner: new() { statistics = new("nobody tells anything to its end") });
        web = new(Task.FromResult(heart), new ServerOptions { port = 0 });
    }

    public void Dispose()
    {
        client.Dispose();
        web.Dispose();
        heart.Dispose();
    }

    /// <summary>Parsing this text into battles would take 28 MB. A few such requests at a time would keep all processors busy.</summary>
    [Theory]
    [InlineData(false, ErrorCode.NOT_AUTHORIZED, 1)]
    [InlineData(true, ErrorCode.BAD_REQUEST, 18)]
    public async Task TooManyReportedBattlesAreRefusedBeforeParsing(bool hasSignedIn, ErrorCode expected, int megabytes)
    {
        var text = """{"data":{"items":[""" + string.Join(',', Enumerable.Repeat("{}", 170_000)) + "]}}";
        var token = hasSignedIn ? new Player(heart).token : "nobody's";
        var before = GC.GetTotalAllocatedBytes(precise: true);
        Assert.Equal(expected, await Send(Calls.Campaign.ReportBattles, token, text));
        Assert.InRange((GC.GetTotalAllocatedBytes(precise: true) - before) / 1e6, 0, megabytes);
    }

    [Theory]
    [InlineData("v/profile/setSharedData", 40_000, ErrorCode.BAD_REQUEST)]
    [InlineData("v/profile/binDataUpdate", 40_000, null)]
    [InlineData("v/profile/binDataUpdate", 600_000, ErrorCode.BAD_REQUEST)]
    public async Task EachCallHasItsOwnLengthLimit(string path, int length, ErrorCode? expected)
    {
        var call = AllCalls.list.Single(call => call.path == path);
        var text = JSON.Serialize(new RequestData<BinDataTO>(new() { binData = new('x', length) }));
        Assert.Equal(expected, await Send(call, new Player(heart).token, text));
    }

    /// <summary>
    /// Each slow connection could hold some megabytes for hours, and one machine can open thousands. Others at the same address, as in a school, must
    /// still be able to play.
    /// </summary>
    [Theory]
    [InlineData("POST /v/game/bringMap", "token", 3_000_000)]
    [InlineData("PUT /", "Tracora-Access-Token", 500_000)]
    public async Task SlowRequestsMakeRoomForOthersAtTheSameAddress(string call, string header, int length)
    {
        const int Most = 64_000_000;
        var callers = Enumerable.Range(0, Most / length + 5).Select(_ => new TcpClient()).ToArray();
        var token = new Player(heart).token;
        foreach (var caller in callers) await Send(caller, call, $"{header}: {token}", length, "{");
        Assert.True(SpinWait.SpinUntil(() => callers.Count(HasEnded) == 5, TestTimeout.Longest));
        Assert.True((await Post(Calls.Friends.GetAll, token, """{"data":{}}""")).IsSuccessStatusCode);
        foreach (var caller in callers) caller.Dispose();

        static bool HasEnded(TcpClient caller) => caller.Client.Poll(0, SelectMode.SelectRead) && caller.Available == 0;
    }

    [Fact]
    public async Task SlowReadersAreRefusedBeforeTheyUseMuchMemory()
    {
        const string Question = """{"data":{"id":7}}""";
        await heart.history.Add(new() { matchId = 7, players = [] }, new() { pack = new('x', 3_000_000) });
        var token = new Player(heart).token;
        var callers = Enumerable.Range(0, 30).Select(_ => new TcpClient { ReceiveBufferSize = 4096 }).ToArray();
        foreach (var caller in callers) await Send(caller, "POST /v/history/game", $"token: {token}", Question.Length, Question);
        Assert.True(SpinWait.SpinUntil(() => callers.Any(IsRefused), TestTimeout.Longest));
        foreach (var caller in callers) caller.Dispose();
        Assert.True(SpinWait.SpinUntil(() => Post(Calls.Matches.GetCommands, token, Question).Result.IsSuccessStatusCode, TestTimeout.Longest));

        static bool IsRefused(TcpClient caller)
        {
            var text = new byte[1000];
            return caller.Available > 0 && Encoding.ASCII.GetString(text, 0, caller.Client.Receive(text, SocketFlags.Peek)).Contains("HTTP/1.1 503");
        }
    }

    /// <summary>An owner's changes can have many MB. Requesting them all the time must not block the server.</summary>
    [Fact]
    public async Task ServerContentResponseIsSerializedOnce()
    {
        Assert.Same(await Ask(), await Ask());

        Task<string> Ask() => heart.calls.Answer(new($"/{Calls.SignIn.GetContent.path}"), """{"data":{}}""");
    }

    /// <summary>The server redirects clients to the host name that they have used.</summary>
    [Theory]
    [InlineData("127.0.0.1:65535", "200")]
    [InlineData("127.0.0.1:65536", "421")]
    [InlineData("127.0.0.1:99999999999", "421")]
    public async Task InvalidPortInTheHostHeaderIsRefused(string host, string status)
    {
        using var caller = new TcpClient("127.0.0.1", web.port);
        using var reader = new StreamReader(caller.GetStream());
        string[] call =
        [
            $"POST /{Calls.SignIn.GetEntryPoint.path} HTTP/1.1", $"Host: {host}", "Content-Type: application/json", "Content-Length: 11",
            "", """{"data":{}}""",
        ];
        await caller.GetStream().WriteAsync(Encoding.ASCII.GetBytes(string.Join("\r\n", call)));
        Assert.StartsWith($"HTTP/1.1 {status}", await reader.ReadLineAsync());
    }

    [Fact]
    public async Task RepeatedErrorsAreSummarisedInTheLog()
    {
        var lines = new List<string>();
        Log.Written += Note;
        for (var i = 0; i < 1000; i++)
        {
            now += 100;
            var answer = await heart.calls.Answer(new($"/{Calls.SignIn.GetEntryPoint.path}") { callOrigin = new(server: $"no place {i}") },
                """{"data":{}}""");
            Assert.Equal(ErrorCode.INTERNAL_ERROR, JSON.Deserialize<ResponseData<ModelTO>>(answer)!.error!.code);
        }
        Log.Written -= Note;
        Assert.Equal(2, lines.Count);
        Assert.Contains("repeated 599 times", lines[1]);

        void Note(LogLevel level, string text, Exception? error) => lines.Add(text);
    }

    /// <summary>The log shows owners which names lead to their server, but anyone can invent more.</summary>
    [Fact]
    public async Task UnknownHostNamesInTheLogAreLimited()
    {
        using var open = new WebServer(Task.FromResult(heart), new ServerOptions { port = 0, isOpen = true });
        var lines = new List<string>();
        Log.Written += Note;
        string[] names = ["castle.example.org", "castle.example.org", new('x', 254), .. Enumerable.Range(0, 100).Select(i => $"{i}.example.org")];
        foreach (var name in names)
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, $"http://127.0.0.1:{open.port}/{Calls.SignIn.GetEntryPoint.path}");
            request.Headers.Host = name;
            using var response = await client.SendAsync(request);
            Assert.Equal(HttpStatusCode.MisdirectedRequest, response.StatusCode);
        }
        Log.Written -= Note;
        Assert.Equal(20, lines.Count);
        Assert.Single(lines, line => line.Contains(" castle.example.org,"));

        void Note(LogLevel level, string text, Exception? error) => lines.Add(text);
    }

    /// <param name="length">The length of the complete text, the rest of which may arrive later.</param>
    private async Task Send(TcpClient caller, string call, string header, int length, string text)
    {
        await caller.ConnectAsync("127.0.0.1", web.port);
        string[] lines = [$"{call} HTTP/1.1", "Host: localhost", "Content-Type: application/json", header, $"Content-Length: {length}", "", text];
        await caller.GetStream().WriteAsync(Encoding.ASCII.GetBytes(string.Join("\r\n", lines)));
    }

    private async Task<ErrorCode?> Send(Call call, string token, string text)
    {
        using var response = await Post(call, token, text);
        return JSON.Deserialize<ResponseData<ModelTO>>(await response.Content.ReadAsStringAsync())!.error?.code;
    }

    private async Task<HttpResponseMessage> Post(Call call, string token, string text)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, $"http://127.0.0.1:{web.port}/{call.path}");
        request.Content = new StringContent(text, Encoding.UTF8, "application/json");
        request.Headers.Add("token", token);
        return await client.SendAsync(request);
    }
}
