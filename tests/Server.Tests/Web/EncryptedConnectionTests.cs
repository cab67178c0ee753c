using Server.Store;
using Server.Tests.Battles;
using Server.Web;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Web;

/// <summary>Tests what a client can do to a server that encrypts match connections.</summary>
public sealed class EncryptedConnectionTests : IDisposable
{
    private readonly ManualTime time = new();
    private readonly GameServer heart = new(new MemoryStore()) { certificate = new() };
    private readonly WebServer web;
    private readonly List<TcpConnector> connections = [];

    public EncryptedConnectionTests()
        => web = new WebServer(Task.FromResult(heart), new ServerOptions { port = 0 }, new ConnectionLimits(max: 1000, time));

    public void Dispose()
    {
        foreach (var connection in connections) connection.Close();
        web.Dispose();
        heart.Dispose();
    }

    /// <summary>Encryption takes computing time before a client has shown its ticket. Players who share an address must still get in.</summary>
    [Fact]
    public async Task AddressCanEncryptOnlySomeConnectionsPerSecond()
    {
        var way = await SignIn();
        for (var times = 0; times < 30; times++) Assert.Equal(MessageName.Connected, Receive(Connect(way)).func);
        var strange = way with { certificate = "another" };
        for (var times = 0; times < 170; times++) Assert.Equal(IMatchConnection.OtherCertificate, Receive(Connect(strange)).msg);
        Assert.Equal(new(MessageName.onDisconnect, IMatchConnection.NoWelcome), Receive(Connect(way)));
        time.Pass(seconds: 1);
        Assert.Equal(MessageName.Connected, Receive(Connect(way)).func);
    }

    /// <summary>
    /// A client can demand new keys for its connection again and again. The server's responses wait in memory until it sends something else.
    /// </summary>
    [Theory]
    [InlineData(true, MessageName.onPing)]
    [InlineData(false, MessageName.onDisconnect)]
    public async Task ClientThatSendsMuchMustAwaitAnswers(bool asks, string expected)
    {
        var connection = Connect(await SignIn());
        Assert.Equal(MessageName.Connected, Receive(connection).func);
        for (var times = 0; times < 20; times++)
        {
            connection.SendData(new(MessageName.NotifyGame, new('0', 30_000)));
            if (asks) Ask();
        }
        Ask();

        void Ask()
        {
            connection.SendData(new(MessageName.Ping, JSON.Serialize(new PingTO())));
            Assert.Equal(expected, Receive(connection).func);
        }
    }

    private async Task<MatchAddress> SignIn()
    {
        var ann = new Guest("127.0.0.1", web.port);
        await ann.SignIn();
        return MatchAddress.Of(await ann.Call(Calls.Matches.FindMatchServer, new()))!;
    }

    private TcpConnector Connect(MatchAddress way)
    {
        var connection = new TcpConnector();
        connections.Add(connection);
        connection.Connect(way);
        return connection;
    }

    private static Message Receive(TcpConnector connection)
    {
        Message message = default;
        Assert.True(SpinWait.SpinUntil(() => connection.TryReceive(out message, out _), TestTimeout.Longest));
        return message;
    }
}
