using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Playthrough;

/// <summary>
/// Simulates the network between a player and a distant server. While it's interrupted, it loses all packets without telling anyone. As on any real
/// network, the operating systems at both ends repeat them until they arrive or the game gives up. Only connecting takes no time here, unless the
/// network is interrupted.
/// </summary>
internal sealed class PoorConnection : IDisposable
{
    /// <summary>The delay in each direction.</summary>
    private static readonly TimeSpan way = TimeSpan.FromMilliseconds(40);

    private readonly Socket door = Open();
    private readonly HashSet<Socket> ends;
    private readonly int server;
    private bool isSilent;

    /// <param name="server">The port of the server.</param>
    public PoorConnection(int server)
    {
        (this.server, ends) = (server, [door]);
        door.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        door.Listen();
        _ = AcceptAsync();
    }

    public int port => ((IPEndPoint)door.LocalEndPoint!).Port;

    /// <summary>Loses all packets for a while. Data that is already on its way still arrives.</summary>
    public void FallSilent(TimeSpan time)
    {
        SetSilent(true);
        Thread.Sleep(time);
        SetSilent(false);
    }

    public void Dispose()
    {
        lock (ends)
            foreach (var end in ends) end.Dispose();
    }

    private static Socket Open() => new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };

    private void SetSilent(bool isSilent)
    {
        lock (ends)
        {
            this.isSilent = isSilent;
            foreach (var end in ends) SetDeaf(end, isSilent);
        }
    }

    /// <summary>Makes the system drop all packets for a socket, or stops that. To the sender, they look like packets lost on the way.</summary>
    private static unsafe void SetDeaf(Socket socket, bool isDeaf)
    {
        const int socketLevel = 1, attachFilter = 26, detachFilter = 27; // values from the headers of Linux
        var keepNothing = 6L; // the filter's only instruction: return 0, the number of bytes to keep
        ReadOnlySpan<long> filter = [1, (long)&keepNothing];
        socket.SetRawSocketOption(socketLevel, isDeaf ? attachFilter : detachFilter, MemoryMarshal.AsBytes(filter));
    }

    private async Task AcceptAsync()
    {
        while (true) _ = ConnectAsync(await door.AcceptAsync());
    }

    private async Task ConnectAsync(Socket near)
    {
        var far = Open();
        Add(near);
        Add(far);
        try
        {
            await far.ConnectAsync(IPAddress.Loopback, server);
            await Task.WhenAny(CarryAsync(near, far), CarryAsync(far, near));
        }
        finally
        {
            Remove(near);
            Remove(far);
        }
    }

    private void Add(Socket end)
    {
        lock (ends)
        {
            ends.Add(end);
            if (isSilent) SetDeaf(end, true);
        }
    }

    private void Remove(Socket end)
    {
        lock (ends) ends.Remove(end);
        end.Dispose();
    }

    private static async Task CarryAsync(Socket from, Socket to)
    {
        var buffer = new byte[16 * 1024];
        var last = Task.CompletedTask;
        while (await from.ReceiveAsync(buffer) is > 0 and var count) last = BringAsync(buffer[..count], to, last);
        await last;
    }

    private static async Task BringAsync(byte[] words, Socket to, Task earlier)
    {
        await Task.WhenAll(earlier, Task.Delay(way));
        await to.SendAsync(words);
    }
}
