using System.Net;
using System.Net.Sockets;
using System.Text;
using Server.Store;
using Server.Web;

namespace Server.Tests.Web;

public sealed class CrowdTests
{
    [Theory]
    [InlineData("10.0.0.1", "10.0.0.2", false)]
    [InlineData("10.0.0.1", "::ffff:10.0.0.1", true)]
    [InlineData("::ffff:10.0.0.1", "::ffff:10.0.0.2", false)]
    [InlineData("2001:db8:1:2::1", "2001:db8:1:2:ffff::2", true)]
    [InlineData("2001:db8:1:2::1", "2001:db8:1:3::1", false)]
    public void APlaceTakesAThirdAtMost(string first, string other, bool isSamePlace)
    {
        var crowd = new Crowd(most: 12);
        for (var i = 0; i < 4; i++) Assert.True(crowd.TryEnter(IPAddress.Parse(first)));
        Assert.False(crowd.TryEnter(IPAddress.Parse(first)));
        Assert.Equal(!isSamePlace, crowd.TryEnter(IPAddress.Parse(other)));
        crowd.Leave(IPAddress.Parse(other));
        Assert.True(crowd.TryEnter(IPAddress.Parse(other)));
    }

    /// <summary>Somebody opens as many connections as they get, and says half a word on each.</summary>
    [Fact]
    public async Task WhoeverIsThereStaysWhenTooManyCome()
    {
        using var heart = new GameServer(new MemoryStore());
        using var web = new WebServer(Task.FromResult(heart), new ServerOptions { port = 0 }, new Crowd(most: 30));
        var ann = new Guest("127.0.0.1", web.port);
        await ann.SignIn();
        var crowd = Enumerable.Range(0, 100).Select(_ => Connect(web.port)).ToArray();
        Assert.True(SpinWait.SpinUntil(() => crowd.Count(IsRefused) == 91, Patience.Longest));
        Assert.NotEqual(0, await ann.SignIn());

        foreach (var line in crowd) line.Dispose();
        Assert.True(SpinWait.SpinUntil(() =>
        {
            using var newcomer = Connect(web.port);
            return !newcomer.Poll(TimeSpan.FromMilliseconds(100), SelectMode.SelectRead);
        }, Patience.Longest));

        static bool IsRefused(Socket line) => line.Poll(0, SelectMode.SelectRead);
    }

    private static Socket Connect(int port)
    {
        var line = new Socket(SocketType.Stream, ProtocolType.Tcp);
        line.Connect(IPAddress.Loopback, port);
        try
        {
            line.Send(Encoding.ASCII.GetBytes("POST /v/che"));
        }
        catch (SocketException) { } // refused already
        return line;
    }
}
