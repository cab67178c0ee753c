using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Playthrough;

/// <summary>The network between somebody and their server. It can fail for a while.</summary>
internal sealed class PoorLine : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly ConcurrentDictionary<TcpClient, TcpClient> connections = new();
    private readonly int server;
    private volatile Task way = Task.CompletedTask;
    private volatile bool isBroken;

    /// <param name="server">The port where it listens.</param>
    public PoorLine(int server)
    {
        this.server = server;
        listener.Start();
        _ = AcceptAsync();
    }

    public int port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>
    /// Lets the line fail. At first nothing arrives any more, and nobody can tell that from a slow network. Then all connections break, and new
    /// ones too.
    /// </summary>
    public void Fail(TimeSpan silent, TimeSpan broken)
    {
        var silence = new TaskCompletionSource();
        way = silence.Task;
        Thread.Sleep(silent);
        isBroken = true;
        Break();
        silence.SetResult();
        Thread.Sleep(broken);
        isBroken = false;
    }

    public void Dispose()
    {
        listener.Dispose();
        Break();
    }

    private void Break()
    {
        foreach (var (near, far) in connections)
        {
            near.Dispose();
            far.Dispose();
        }
    }

    private async Task AcceptAsync()
    {
        while (true) _ = ConnectAsync(await listener.AcceptTcpClientAsync());
    }

    private async Task ConnectAsync(TcpClient near)
    {
        using (near)
        using (var far = new TcpClient())
        {
            if (isBroken) return;
            connections[near] = far;
            near.NoDelay = far.NoDelay = true;
            await far.ConnectAsync(IPAddress.Loopback, server);
            await Task.WhenAny(CarryAsync(near.GetStream(), far.GetStream()), CarryAsync(far.GetStream(), near.GetStream()));
            connections.TryRemove(near, out _);
        }
    }

    private async Task CarryAsync(NetworkStream from, NetworkStream to)
    {
        var buffer = new byte[16 * 1024];
        while (await from.ReadAsync(buffer) is > 0 and var count)
        {
            await way;
            await to.WriteAsync(buffer.AsMemory(0, count));
        }
    }
}
