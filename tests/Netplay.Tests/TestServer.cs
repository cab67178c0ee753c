using System.Buffers;
using System.Net;
using System.Net.Sockets;
using VL2.Managers.Multiplayer;

namespace Netplay.Tests;

/// <summary>The other end of real connections, without the rules of a real server.</summary>
internal sealed class TestServer : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);

    public TestServer() => listener.Start();

    public MatchAddress address => new("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port, "ticket");

    public Socket Accept() => listener.AcceptSocket();

    public static byte[] Encode(params Message[] messages)
    {
        var pipe = new ArrayBufferWriter<byte>();
        foreach (var message in messages) MessageCodec.Write(message, pipe);
        return pipe.WrittenSpan.ToArray();
    }

    public void Dispose() => listener.Dispose();
}
