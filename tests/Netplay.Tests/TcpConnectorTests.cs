using System.Net.Sockets;
using VL2.Managers.Multiplayer;

namespace Netplay.Tests;

public sealed class TcpConnectorTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TcpConnector line = new();

    public void Dispose()
    {
        line.Close();
        server.Dispose();
    }

    [Fact]
    public void ALineSaysWhoComesAndCarriesMessagesBothWays()
    {
        line.Connect(server.address);
        using var other = server.Accept();
        Assert.Equal(TestServer.Encode(new Message("Connect", "abc")), Read(other, 14));
        var answer = TestServer.Encode(new("Connected"), new("onVictory", "", 2));
        other.Send(answer.AsSpan(0, 5));
        other.Send(answer.AsSpan(5));
        Assert.Equal(new("Connected"), Receive());
        Assert.Equal(new("onVictory", "", 2), Receive());
        other.Close();
        Assert.Equal(new("Int.onDisconnect"), Receive());
        Assert.False(line.IsValid());
        Assert.False(line.TryReceive(out _, out _));
    }

    private static byte[] Read(Socket socket, int count)
    {
        var bytes = new byte[count];
        new NetworkStream(socket).ReadExactly(bytes);
        return bytes;
    }

    private Message Receive()
    {
        Message message = default;
        Assert.True(SpinWait.SpinUntil(() => line.TryReceive(out message, out _), 5000));
        return message;
    }
}
