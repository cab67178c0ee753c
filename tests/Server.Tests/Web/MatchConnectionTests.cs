using System.Net.Sockets;
using System.Text;
using Server.Machines;
using Server.Store;
using Server.Web;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Web;

/// <summary>Tests match clients over real connections, on the same port as the other calls.</summary>
public sealed class MatchConnectionTests : IDisposable
{
    private readonly GameServer heart = new(new MemoryStore());
    private readonly WebServer web;

    public MatchConnectionTests() => web = new WebServer(Task.FromResult(heart), new ServerOptions { port = 0 });

    public void Dispose()
    {
        web.Dispose();
        heart.Dispose();
    }

    [Fact]
    public async Task SinglePlayerGetsAMatchWithComputerPlayersAtOnce()
    {
        var ann = new Guest("127.0.0.1", web.port);
        await ann.Search();
        Assert.True(SpinWait.SpinUntil(ann.HasBegun, TestTimeout.Longest));
        Assert.Single(ann.match!.connectedPlayers, player => !player.isBot);
    }

    /// <summary>Otherwise others in the same network could read what players write, and take their place.</summary>
    [Theory]
    [InlineData("https://127.0.0.1", true)]
    [InlineData("http://127.0.0.1", false)]
    public async Task MatchesAreEncryptedOnServersWithHttps(string address, bool isEncrypted)
    {
        using var server = new RunningServer(new ServerOptions { port = 0, address = new(address) }, () => (new MemoryStore(), new NoOtherServers()));
        var ann = new Guest("127.0.0.1", server.port);
        await ann.Search();
        Assert.True(SpinWait.SpinUntil(ann.HasBegun, TestTimeout.Longest));
        var way = MatchAddress.Of(await ann.Call(Calls.Matches.FindMatchServer, new()))!;
        Assert.Equal(isEncrypted, way.certificate != null);
        var stranger = new TcpConnector();
        stranger.Connect(way with { certificate = new('0', 64) });
        Message answer = default;
        Assert.True(SpinWait.SpinUntil(() => stranger.TryReceive(out answer, out _), TestTimeout.Longest));
        Assert.Equal(new(MessageName.onDisconnect, isEncrypted ? IMatchConnection.OtherCertificate : IMatchConnection.NoWelcome), answer);
    }

    /// <param name="text">What an attacker sends: each character stands for a byte.</param>
    /// <param name="times">How often it is sent.</param>
    [Theory]
    [InlineData("\0\u0007Conn")] // and nothing more
    [InlineData("\0\u0007Connect\0\u0006secret")]
    [InlineData("\0\u0007Connect\u00ff\u00ff")]
    [InlineData("\0\u0004Ping\0\0", 100_000)]
    [InlineData("\0\u000bMatch.Ready\0\0", 100_000)]
    public async Task InvalidDataClosesOnlyTheAttackersConnection(string text, int times = 1)
    {
        using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        await socket.ConnectAsync("127.0.0.1", web.port);
        var bytes = Encoding.Latin1.GetBytes(string.Concat(Enumerable.Repeat(text, times)));
        try
        {
            await socket.SendAsync(bytes);
            while (await socket.ReceiveAsync(bytes).WaitAsync(TestTimeout.Longest) > 0) { }
        }
        catch (SocketException) { } // closed in the middle of a message
        Assert.NotEqual(0, await new Guest("127.0.0.1", web.port).SignIn());
    }
}
