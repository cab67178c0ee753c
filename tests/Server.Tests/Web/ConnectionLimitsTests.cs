using System.Net;
using System.Net.Sockets;
using System.Text;
using Microsoft.AspNetCore.Connections;
using Server.Store;
using Server.Tests.Battles;
using Server.Tests.Battles.Played;
using Server.Web;

namespace Server.Tests.Web;

public sealed class ConnectionLimitsTests
{
    [Theory]
    [InlineData("10.0.0.1", "10.0.0.2", false)]
    [InlineData("10.0.0.1", "::ffff:10.0.0.1", true)]
    [InlineData("::ffff:10.0.0.1", "::ffff:10.0.0.2", false)]
    [InlineData("2001:db8:1:2::1", "2001:db8:1:2:ffff::2", true)]
    [InlineData("2001:db8:1:2::1", "2001:db8:1:3::1", false)]
    public void OneAddressTakesAtMostAThirdOfAllConnections(string first, string other, bool isSamePlace)
    {
        var connectionLimits = new ConnectionLimits(max: 12);
        var connections = Enumerable.Range(0, 4).Select(_ => Enter(connectionLimits, first)).ToArray();
        Assert.DoesNotContain(null, connections);
        Assert.Null(Enter(connectionLimits, first));
        Assert.Equal(isSamePlace, Enter(connectionLimits, other) == null);
        connectionLimits.Leave(IPAddress.Parse(first), connections[0]!);
        Assert.NotNull(Enter(connectionLimits, other));
    }

    /// <summary>
    /// In a school, somebody opens connections and leaves them idle. Others there must still be able to connect, and active players stay connected.
    /// </summary>
    [Fact]
    public void IdleConnectionsOfAnAddressAreClosedFirst()
    {
        var time = new ManualTime();
        var connectionLimits = new ConnectionLimits(max: 12, time);
        var connections = Enumerable.Range(0, 4).Select(_ => Enter(connectionLimits, "10.0.0.1")!).ToArray();
        connectionLimits.Keep(connections[0]);
        Assert.Null(Enter(connectionLimits, "10.0.0.1")); // all of them may still be sending a request
        time.Pass(seconds: 6);
        Assert.NotNull(Enter(connectionLimits, "10.0.0.1"));
        Assert.True(SpinWait.SpinUntil(() => connections[1].ConnectionClosed.IsCancellationRequested, TestTimeout.Longest));
        Assert.DoesNotContain(connections, connection => connection != connections[1] && connection.ConnectionClosed.IsCancellationRequested);
    }

    /// <summary>An attacker has three addresses, and opens as many connections as possible from each.</summary>
    [Fact]
    public void TheAddressWithTheMostConnectionsLosesSome()
    {
        var connectionLimits = new ConnectionLimits(max: 36);
        var ann = Enter(connectionLimits, "10.0.0.1");
        var connections = Enumerable.Range(0, 36).Select(i => Enter(connectionLimits, $"10.0.1.{i % 3}")).OfType<ConnectionContext>().ToArray();
        Assert.Equal(35, connections.Length);
        Assert.NotNull(Enter(connectionLimits, "10.0.0.2"));
        for (var i = 3; i < 100; i++) Enter(connectionLimits, $"10.0.0.{i}");
        Assert.True(SpinWait.SpinUntil(
            () => connections.Count(connection => !connection.ConnectionClosed.IsCancellationRequested) == 9, TestTimeout.Longest));
        Assert.False(ann!.ConnectionClosed.IsCancellationRequested);
    }

    /// <summary>An attacker opens as many connections as possible, and sends an incomplete request on each.</summary>
    [Fact]
    public async Task AFloodOfConnectionsDoesntDisconnectPlayers()
    {
        using var heart = new GameServer(new MemoryStore(), records: SeededMatch.records);
        using var web = new WebServer(Task.FromResult(heart), new ServerOptions { port = 0 }, new ConnectionLimits(max: 30));
        var ann = new Guest("127.0.0.1", web.port);
        await ann.SignIn();
        var sockets = Enumerable.Range(0, 100).Select(_ => Connect(web.port)).ToArray();
        Assert.True(SpinWait.SpinUntil(() => sockets.Count(IsRefused) == 91, TestTimeout.Longest));
        Assert.NotEqual(0, await ann.SignIn());

        foreach (var connection in sockets) connection.Dispose();
        Assert.True(SpinWait.SpinUntil(() =>
        {
            using var newcomer = Connect(web.port);
            return !newcomer.Poll(TimeSpan.FromMilliseconds(100), SelectMode.SelectRead);
        }, TestTimeout.Longest));

        static bool IsRefused(Socket connection) => connection.Poll(0, SelectMode.SelectRead);
    }

    /// <returns>The connection; null if there is no room.</returns>
    private static ConnectionContext? Enter(ConnectionLimits connectionLimits, string address)
    {
        var connection = new DefaultConnectionContext();
        return connectionLimits.TryEnter(IPAddress.Parse(address), connection) ? connection : null;
    }

    private static Socket Connect(int port)
    {
        var connection = new Socket(SocketType.Stream, ProtocolType.Tcp);
        connection.Connect(IPAddress.Loopback, port);
        try
        {
            connection.Send(Encoding.ASCII.GetBytes("POST /v/che"));
        }
        catch (SocketException) { } // already refused
        return connection;
    }
}
