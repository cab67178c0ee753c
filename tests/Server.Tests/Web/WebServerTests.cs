using System.IO.Compression;
using System.Net;
using System.Text;
using Server.Store;
using Server.Web;
using VL2.ServerApi;

namespace Server.Tests.Web;

public sealed class WebServerTests : IDisposable
{
    private readonly GameServer heart = new(new MemoryStore());
    private readonly WebServer web;
    private readonly HttpClient client = new();

    public WebServerTests() => web = new WebServer(Task.FromResult(heart), new ServerOptions { port = 0 });

    public void Dispose()
    {
        client.Dispose();
        web.Dispose();
        heart.Dispose();
    }

    [Theory]
    [InlineData(HttpStatusCode.OK)]
    [InlineData(HttpStatusCode.OK, "//v/checkServer")]
    [InlineData(HttpStatusCode.MethodNotAllowed, "/v/checkServer", "GET")]
    [InlineData(HttpStatusCode.UnsupportedMediaType, "/v/checkServer", "POST", "text/plain")]
    [InlineData(HttpStatusCode.Forbidden, "/v/checkServer", "POST", "application/json", "Origin", "http://localhost")]
    [InlineData(HttpStatusCode.MisdirectedRequest, "/v/checkServer", "POST", "application/json", "Host", "game.example.org")]
    public async Task OnlyRequestsFromTheGameAreAnswered(HttpStatusCode expected, string path = "/v/checkServer", string method = "POST",
        string type = "application/json", string header = "Accept", string value = "application/json")
    {
        using var request = new HttpRequestMessage(new HttpMethod(method), $"http://127.0.0.1:{web.port}{path}");
        if (method == "POST") request.Content = new StringContent("""{"i":-1,"data":null}""", Encoding.UTF8, type);
        request.Headers.Add(header, value);
        using var response = await client.SendAsync(request);
        Assert.Equal(expected, response.StatusCode);
        Assert.Equal(expected == HttpStatusCode.OK, (await response.Content.ReadAsStringAsync()).Contains("\"error\":null"));
    }

    [Theory]
    [InlineData(HttpStatusCode.OK, "")]
    [InlineData(HttpStatusCode.OK, ".LOCAL")]
    [InlineData(HttpStatusCode.MisdirectedRequest, ".example.org")]
    public async Task FriendsCanCallTheMachineByItsName(HttpStatusCode expected, string ending)
    {
        using var open = new WebServer(Task.FromResult(heart), new ServerOptions { port = 0, isOpen = true });
        using var request = new HttpRequestMessage(HttpMethod.Post, $"http://127.0.0.1:{open.port}/v/checkServer");
        request.Content = new StringContent("""{"i":-1,"data":null}""", Encoding.UTF8, "application/json");
        request.Headers.Host = $"{Environment.MachineName}{ending}:{open.port}";
        using var response = await client.SendAsync(request);
        Assert.Equal(expected, response.StatusCode);
    }

    /// <summary>Inside a home network many routers don't support the public address.</summary>
    [Theory]
    [InlineData("192.168.0.5", null, "192.168.0.5")]
    [InlineData("192.168.0.5", "9.9.9.9", "play.example.org")]
    [InlineData("play.example.org", null, "play.example.org")]
    [InlineData("127.0.0.1", null, "play.example.org")] // a web server on this machine that forwards only the request itself
    [InlineData("192.168.0.5", null, "play.example.org", "1.0")] // an nginx on another machine that does the same
    public async Task LocalPlayersKeepUsingTheLocalAddress(string host, string? forwarded, string expected, string http = "1.1")
    {
        var options = new ServerOptions { port = 0, isOpen = true, address = new("https://play.example.org") };
        using var open = new WebServer(Task.FromResult(heart), options);
        using var request = new HttpRequestMessage(HttpMethod.Post, $"http://127.0.0.1:{open.port}/{Calls.SignIn.GetEntryPoint.path}");
        request.Version = new(http);
        request.Content = new StringContent("""{"i":-1,"data":{}}""", Encoding.UTF8, "application/json");
        request.Headers.Host = $"{host}:{open.port}";
        if (forwarded != null) request.Headers.Add("X-Forwarded-For", forwarded);
        using var response = await client.SendAsync(request);
        Assert.Equal(expected, JSON.Deserialize<ResponseData<EntryPointResponseTO>>(await response.Content.ReadAsStringAsync())!.data!.authHost);
    }

    /// <summary>Most answers to a game's requests at its start are the same as last time.</summary>
    [Fact]
    public async Task UnchangedAnswersAreNotSentAgain()
    {
        var token = new Player(heart).token;
        var (first, tag) = await Ask(Calls.Skills.GetPrices, null);
        Assert.Contains("\"error\":null", first);
        Assert.Equal(("", tag), await Ask(Calls.Skills.GetPrices, tag));
        Assert.Equal((first, tag), await Ask(Calls.Skills.GetPrices, "another"));
        Assert.Null((await Ask(Calls.Skills.ResetTree, null)).tag);

        async Task<(string text, string? tag)> Ask(Call call, string? known)
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, $"http://127.0.0.1:{web.port}/{call.path}");
            request.Content = new StringContent("""{"i":-1,"data":null}""", Encoding.UTF8, "application/json");
            request.Headers.Add("token", token);
            if (known != null) request.Headers.Add("E-Tag", known);
            using var response = await client.SendAsync(request);
            var text = await response.Content.ReadAsStringAsync();
            Assert.Equal(text == "" ? HttpStatusCode.NotModified : HttpStatusCode.OK, response.StatusCode);
            return (text, response.Headers.TryGetValues("E-Tag", out var tags) ? tags.Single() : null);
        }
    }

    /// <summary>On a slow connection every byte counts. Older games can't decompress, and on the same machine compression only costs time.</summary>
    [Theory]
    [InlineData("gzip, br", "9.9.9.9", true)]
    [InlineData("identity", "9.9.9.9", false)]
    [InlineData("gzip, br", "127.0.0.1", false)]
    public async Task LongResponsesAreCompressedForRemoteClients(string encodings, string caller, bool isPacked)
    {
        using var open = new WebServer(Task.FromResult(heart), new ServerOptions { port = 0, address = new("https://play.example.org") });
        using var request = new HttpRequestMessage(HttpMethod.Post, $"http://127.0.0.1:{open.port}/{Calls.Heroes.GetAll.path}");
        request.Content = new StringContent("""{"i":-1,"data":null}""", Encoding.UTF8, "application/json");
        request.Headers.Add("token", new Player(heart).token);
        request.Headers.Add("Accept-Encoding", encodings);
        request.Headers.Add("X-Forwarded-For", caller);
        using var response = await client.SendAsync(request);
        await using var body = await response.Content.ReadAsStreamAsync();
        using var reader = new StreamReader(isPacked ? new GZipStream(body, CompressionMode.Decompress) : body);
        Assert.NotNull(JSON.Deserialize<ResponseData<HeroResponseTO>>(await reader.ReadToEndAsync())!.data);
    }
}
