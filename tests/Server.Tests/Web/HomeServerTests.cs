using System.Text;
using Server.Web;
using VL2.ServerApi;

namespace Server.Tests.Web;

public sealed class HomeServerTests
{
    [Fact]
    public async Task ASecondCopyOfTheGameTakesOverWhenTheFirstEnds()
    {
        using var folder = new TestFolder();
        var first = new HomeServer(folder.path, port: 0);
        var port = await first.port.WaitAsync(TimeSpan.FromSeconds(30));
        using var second = new HomeServer(folder.path, port: 0);
        Assert.Equal(port, await second.port);
        var ann = await SignIn(port);

        first.Dispose();
        Assert.Equal(ann, await SignIn(port));
    }

    /// <summary>Others reach a machine by another address than it reaches itself.</summary>
    [Fact]
    public async Task FriendsCanComeWhileTheServerIsOpen()
    {
        using var folder = new TestFolder();
        using var first = new HomeServer(folder.path, port: 0);
        var port = await first.port.WaitAsync(TimeSpan.FromSeconds(30));
        using var second = new HomeServer(folder.path, port: 0);
        var ann = await SignIn(port);
        await Assert.ThrowsAsync<HttpRequestException>(() => SignIn(port, "127.0.0.2", tries: 1));

        second.isOpen = true; // the other copy of the game runs the server
        Assert.Equal(ann, await SignIn(port, "127.0.0.2"));
        Assert.True(first.isOpen);
    }

    [Fact]
    public async Task WhoWaitsHearsThatItCannotStartAndItGoesOnTrying()
    {
        using var folder = new TestFolder();
        var place = Path.Combine(folder.path, "people");
        await File.WriteAllTextAsync(place, "in the way");
        using var server = new HomeServer(place, port: 0);
        await Assert.ThrowsAsync<IOException>(() => server.port);
        File.Delete(place);
        await server.port.WaitAsync(TimeSpan.FromSeconds(30));
    }

    private static async Task<long> SignIn(int port, string host = "localhost", int tries = 100)
    {
        using var client = new HttpClient();
        var request = JSON.Serialize(new RequestData<ModelTO>(new AuthTO { guid = "0123456789abcdef0123456789abcdef" }));
        for (; ; tries--)
            try
            {
                using var content = new StringContent(request, Encoding.UTF8, "application/json");
                using var answer = await client.PostAsync($"http://{host}:{port}/v/profile/auth", content);
                return JSON.Deserialize<ResponseData<AuthResponseTO>>(await answer.Content.ReadAsStringAsync())!.data!.userId;
            }
            catch (HttpRequestException) when (tries > 1)
            {
                await Task.Delay(50);
            }
    }
}
