using System.Net.Sockets;
using VL2.Managers.Multiplayer;

namespace Netplay.Tests;

public sealed class TcpConnectorTests : IDisposable
{
    /// <summary>How long a test waits. No computer takes that long, however busy it is.</summary>
    private static readonly TimeSpan timeout = TimeSpan.FromMinutes(2);

    private readonly TestServer server = new();
    private readonly TcpConnector connector = new();

    public void Dispose()
    {
        connector.Close();
        server.Dispose();
    }

    [Fact]
    public void ConnectionSendsTicketAndReceivesSplitMessages()
    {
        connector.Connect(server.address);
        using var other = server.Accept();
        Assert.Equal(TestServer.Encode(new Message("Connect", "ticket")), Read(other, 17));
        var response = TestServer.Encode(new("Connected"), new("onVictory", "", 2));
        other.Send(response.AsSpan(0, 5));
        other.Send(response.AsSpan(5));
        Assert.Equal([new("Connected"), new("onVictory", "", 2)], [Receive(), Receive()]);
        other.Close();
        AssertLostOnce();
    }

    [Fact]
    public void MessagesSentBeforeCloseArrive()
    {
        connector.Connect(server.address);
        using var other = server.Accept();
        Assert.True(SpinWait.SpinUntil(connector.IsValid, timeout));
        var words = Enumerable.Range(0, 1000).Select(i => new Message("NotifyGame", new('a', i))).ToArray();
        foreach (var message in words) connector.SendData(message);
        connector.Close();
        using var received = new MemoryStream();
        new NetworkStream(other).CopyTo(received);
        Assert.Equal(TestServer.Encode([new("Connect", "ticket"), .. words]), received.ToArray());
    }

    [Fact]
    public void UnreachableServerIsReportedAsDisconnect()
    {
        server.Dispose();
        connector.Connect(server.address);
        AssertLostOnce();
    }

    /// <summary>A tunnel in front of the server still accepts connections while the server is away.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData("a certificate")]
    public void ConnectionClosedAtOnceCountsAsRefused(string? certificate)
    {
        connector.Connect(server.address with { certificate = certificate });
        server.Accept().Dispose();
        Assert.Equal(new("Int.onDisconnect", IMatchConnection.NoWelcome), Receive());
    }

    /// <summary>This doesn't mean that the server has restarted.</summary>
    [Fact]
    public void ServerThatDoesntEncryptIsNotTakenForOneWithAnotherCertificate()
    {
        connector.Connect(server.address with { certificate = "a certificate" });
        using var other = server.Accept();
        other.Send("HTTP/1.1 400 Bad Request\r\n\r\n"u8);
        Assert.Equal(new("Int.onDisconnect", IMatchConnection.NotEncrypted), Receive());
    }

    [Fact]
    public void InvalidDataFromTheServerDisconnects()
    {
        connector.Connect(server.address);
        using var other = server.Accept();
        other.Send([0xff, 0xff]);
        AssertLostOnce();
    }

    [Fact]
    public void NewConnectionDropsMessagesOfThePreviousOne()
    {
        connector.Connect(server.address);
        using var old = server.Accept();
        old.Send(TestServer.Encode(new Message("onVictory")));
        connector.Connect(server.address);
        using var other = server.Accept();
        old.Close();
        other.Send(TestServer.Encode(new Message("Connected")));
        Assert.Equal(new("Connected"), Receive());
        Assert.False(connector.TryReceive(out _, out _));
    }

    /// <summary>Otherwise, a server that never stops sending would fill the memory.</summary>
    [Fact]
    public async Task ReceivingPausesWhileTooManyMessagesWait()
    {
        const int Many = 3000;
        connector.Connect(server.address);
        using var other = server.Accept();
        var words = TestServer.Encode([.. Enumerable.Repeat(new Message("News", new('a', 32_000)), Many)]);
        var speaking = Task.Run(() => other.Send(words));
        await Task.WhenAny(speaking, Task.Delay(TimeSpan.FromSeconds(3)));
        Assert.False(speaking.IsCompleted);
        for (var i = 0; i < Many; i++) Assert.Equal("News", Receive().func);
        await speaking.WaitAsync(timeout);
    }

    /// <summary>A server can make the game send more and more, which would fill the memory as well.</summary>
    [Fact]
    public void ServerThatNeverReadsIsDisconnected()
    {
        connector.Connect(server.address);
        using var other = server.Accept();
        Assert.True(SpinWait.SpinUntil(connector.IsValid, timeout));
        for (var i = 0; i < 3000; i++) connector.SendData(new("News", new('a', 32_000)));
        AssertLostOnce();
    }

    private static byte[] Read(Socket socket, int count)
    {
        var bytes = new byte[count];
        new NetworkStream(socket).ReadExactly(bytes);
        return bytes;
    }

    private void AssertLostOnce()
    {
        Assert.Equal("Int.onDisconnect", Receive().func);
        Assert.False(connector.IsValid());
        Assert.False(connector.TryReceive(out _, out _));
    }

    private Message Receive()
    {
        Message message = default;
        Assert.True(SpinWait.SpinUntil(() => connector.TryReceive(out message, out _), timeout));
        return message;
    }
}
