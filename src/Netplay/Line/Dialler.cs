using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// Dials for the player's server, and wherever that sends the game. A server in the internet has nothing to do in the player's home: it could use the
/// game to speak with their router, or with other programs on this machine. One at home may name its neighbours. Any thread may use it.
/// </summary>
/// <param name="isAtHome">Whether an address is in the player's home; null for <see cref="HomeNetwork.Has"/>.</param>
public sealed class Dialler(Func<IPAddress, bool>? isAtHome = null)
{
    /// <summary>How long an address can be silent until the next one is tried beside it, and a search for addresses until old ones count.</summary>
    private static readonly TimeSpan headStart = TimeSpan.FromMilliseconds(250);

    private readonly Func<IPAddress, bool> isAtHome = isAtHome ?? HomeNetwork.Has;

    /// <summary>The addresses that the system has found last, by the names of hosts.</summary>
    private readonly ConcurrentDictionary<string, IPAddress[]> known = new();

    /// <summary>The player's server. It is reached before all others, since only its answers name them.</summary>
    private volatile string? server;

    /// <summary>
    /// Whether the server was reached over the internet. That stays so: its name can lead there at first, and into the home a moment later.
    /// </summary>
    private volatile bool isOutside;

    /// <summary>Connects with the first address of a host that answers.</summary>
    /// <exception cref="SocketException">None does, or the server may not send the game there.</exception>
    public async Task<Socket> Connect(string host, int port, CancellationToken end)
    {
        var addresses = await Find(host, end).ConfigureAwait(false);
        if (isOutside) addresses = Array.FindAll(addresses, address => !isAtHome(address));
        if (addresses.Length == 0)
            throw new SocketException((int)SocketError.HostNotFound, $"A server in the internet can't send the game into the player's home: {host}");
        var socket = await DialAll(addresses, port, end).ConfigureAwait(false);
        server ??= host;
        if (host == server && !isAtHome(((IPEndPoint)socket.RemoteEndPoint!).Address)) isOutside = true;
        return socket;
    }

    /// <summary>
    /// Finds the addresses of a host. When a question for them gets lost, as on a line that is just coming back, some systems ask again only after
    /// five seconds. Until then those of before count; and the search goes on when nobody waits for it any more, so that the next try has them.
    /// </summary>
    private async Task<IPAddress[]> Find(string host, CancellationToken end)
    {
        var search = Search();
        if (known.TryGetValue(host, out var last)) await Task.WhenAny(search, Task.Delay(headStart, end)).ConfigureAwait(false);
        return last != null && !search.IsCompletedSuccessfully ? last : await search.WaitAsync(end).ConfigureAwait(false);

        async Task<IPAddress[]> Search() => known[host] = await Dns.GetHostAddressesAsync(host, CancellationToken.None).ConfigureAwait(false);
    }

    /// <summary>
    /// Tries one address after the other, and keeps the connection that is there first. Many servers have a long address (IPv6), which leads nowhere
    /// in many homes: the short one behind it would have its turn only after minutes.
    /// </summary>
    private static async Task<Socket> DialAll(IPAddress[] addresses, int port, CancellationToken end)
    {
        using var needed = CancellationTokenSource.CreateLinkedTokenSource(end);
        var tries = new List<Task<Socket>>();
        foreach (var address in addresses)
        {
            var turn = Task.WhenAny([.. tries.TakeLast(1), Task.Delay(tries.Count * headStart, needed.Token)]);
            tries.Add(Dial(address, port, turn, needed));
        }
        Socket? found = null;
        await foreach (var ended in Task.WhenEach(tries).ConfigureAwait(false))
        {
            if (!ended.IsCompletedSuccessfully) continue;
            if (found != null) ended.Result.Dispose();
            found ??= ended.Result;
        }
        return found ?? await tries[^1].ConfigureAwait(false); // tells why there is none
    }

    /// <param name="turn">Ends when this address has its turn.</param>
    /// <param name="needed">Ends as soon as there is a connection, and so before the next address has its turn.</param>
    private static async Task<Socket> Dial(IPAddress address, int port, Task turn, CancellationTokenSource needed)
    {
        await turn.ConfigureAwait(false);
        var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(address, port, needed.Token).ConfigureAwait(false);
            needed.Cancel();
            return socket;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
