using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Playthrough;

/// <summary>
/// The network between somebody and a server far away. When it falls silent, all that comes is lost, and nobody hears of that. So the systems at both
/// ends say it again until it arrives or the game gives up, as on any such line. Only connecting takes no time here while the line is good.
/// </summary>
internal sealed class PoorLine : IDisposable
{
    /// <summary>How long everything is underway, there as well as back.</summary>
    private static readonly TimeSpan way = TimeSpan.FromMilliseconds(40);

    private readonly Socket door = Open();
    private readonly HashSet<Socket> ends;
    private readonly int server;
    private bool isSilent;

    /// <param name="server">The port where it listens.</param>
    public PoorLine(int server)
    {
        (this.server, ends) = (server, [door]);
        door.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        door.Listen();
        _ = AcceptAsync();
    }

    public int port => ((IPEndPoint)door.LocalEndPoint!).Port;

    /// <summary>Loses all that is said for a while. What is underway still arrives.</summary>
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

    /// <summary>Lets the system drop each packet for a socket, or no longer. The sender can't tell that from one that was lost on the way.</summary>
    private static unsafe void SetDeaf(Socket socket, bool isDeaf)
    {
        const int socketLevel = 1, attachFilter = 26, detachFilter = 27; // as Linux counts them
        var keepNothing = 6L; // the only instruction of the filter: return 0, the length of what is kept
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
