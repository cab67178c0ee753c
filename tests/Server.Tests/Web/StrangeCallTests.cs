using System.Text;
using Server.Store;
using Server.Web;
using VL2.ServerApi;

namespace Server.Tests.Web;

/// <summary>Anybody can send anything. It costs the server little, and others nothing.</summary>
[Collection(nameof(Alone))]
public sealed class StrangeCallTests : IDisposable
{
    private readonly GameServer heart = new(new MemoryStore());
    private readonly WebServer web;
    private readonly HttpClient client = new();

    public StrangeCallTests() => web = new WebServer(Task.FromResult(heart), new ServerOptions { port = 0 });

    public void Dispose()
    {
        client.Dispose();
        web.Dispose();
        heart.Dispose();
    }

    /// <summary>To make battles of it would take 28 MB. Some such calls at a time would keep all processors busy.</summary>
    [Theory]
    [InlineData(false, ErrorCode.NOT_AUTHORIZED, 1)]
    [InlineData(true, ErrorCode.BAD_REQUEST, 18)]
    public async Task NothingIsMadeOfHalfAMegabyteOfEmptyBattles(bool hasSignedIn, ErrorCode expected, int megabytes)
    {
        var text = """{"data":{"items":[""" + string.Join(',', Enumerable.Repeat("{}", 170_000)) + "]}}";
        var token = hasSignedIn ? new Player(heart).token : "nobody's";
        var before = GC.GetTotalAllocatedBytes(precise: true);
        Assert.Equal(expected, await Send(Calls.Campaign.TellAll, token, text));
        Assert.InRange((GC.GetTotalAllocatedBytes(precise: true) - before) / 1e6, 0, megabytes);
    }

    [Theory]
    [InlineData("v/profile/setSharedData", 40_000, ErrorCode.BAD_REQUEST)]
    [InlineData("v/profile/binDataUpdate", 40_000, null)]
    [InlineData("v/profile/binDataUpdate", 600_000, ErrorCode.BAD_REQUEST)]
    public async Task EachCallHasItsOwnLongestText(string path, int length, ErrorCode? expected)
    {
        var call = Calls.all.Single(call => call.path == path);
        var text = JSON.Serialize(new RequestData<BinDataTO>(new() { binData = new('x', length) }));
        Assert.Equal(expected, await Send(call, new Player(heart).token, text));
    }

    private async Task<ErrorCode?> Send(Call call, string token, string text)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, $"http://localhost:{web.port}/{call.path}");
        request.Content = new StringContent(text, Encoding.UTF8, "application/json");
        request.Headers.Add("token", token);
        using var answer = await client.SendAsync(request);
        return JSON.Deserialize<ResponseData<ModelTO>>(await answer.Content.ReadAsStringAsync())!.error?.code;
    }
}
