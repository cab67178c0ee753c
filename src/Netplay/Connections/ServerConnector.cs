using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// Opens connections to the player's server, and to other servers that its responses name. A server on the internet can't redirect the game into the
/// player's local network, where it could use the game to attack other devices. Thread-safe.
/// </summary>
/// <param name="isLocal">Whether an address is in the player's local network; null for <see cref="LanRange.Has"/>.</param>
public sealed class ServerConnector(Func<IPAddress, bool>? isLocal = null)
{
    /// <summary>
    /// The time after which the next address is tried in parallel, and after which a slow DNS lookup is replaced by the last known addresses.
    /// </summary>
    private static readonly TimeSpan headStart = TimeSpan.FromMilliseconds(250);

    private readonly Func<IPAddress, bool> isLocal = isLocal ?? LanRange.Has;

    /// <summary>The addresses of each host, from the last successful DNS lookup.</summary>
    private readonly ConcurrentDictionary<string, IPAddress[]> known = new();

    /// <summary>
    /// The first host that was reached. It counts as the player's server, because other hosts are only named in the responses of that server.
    /// </summary>
    private volatile string? server;

    /// <summary>
    /// Whether the player's server was reached outside the local network. This is never reset, because a hostile server could change the address of
    /// its host name to a local one.
    /// </summary>
    private volatile bool isOutside;

    /// <summary>Tries the allowed addresses of a host, and returns the first connection.</summary>
    /// <exception cref="SocketException">The host can't be reached, or the player's server isn't allowed to redirect the game to it.</exception>
    public async Task<Socket> Connect(string host, int port, CancellationToken end)
    {
        var addresses = await Find(host, end).ConfigureAwait(false);
        if (isOutside) addresses = Array.FindAll(addresses, address => !isLocal(address));
        if (addresses.Length == 0)
            throw new SocketException((int)SocketError.HostNotFound,
                $"A server on the internet may not redirect the game to an address in the player's own network: {host}");
        var socket = await DialAll(addresses, port, end).ConfigureAwait(false);
        server ??= host;
        if (host == server && !isLocal(((IPEndPoint)socket.RemoteEndPoint!).Address)) isOutside = true;
        return socket;
    }

    /// <summary>
    /// Looks up the addresses of a host. Some systems repeat a lost DNS request only after five seconds, so a slow or failed lookup is replaced by
    /// the last known addresses.
    /// </summary>
    private async Task<IPAddress[]> Find(string host, CancellationToken end)
    {
        var search = Search();
        if (known.TryGetValue(host, out var last)) await Task.WhenAny(search, Task.Delay(headStart, end)).ConfigureAwait(false);
        return last != null && !search.IsCompletedSuccessfully ? last : await search.WaitAsync(end).ConfigureAwait(false);

        async Task<IPAddress[]> Search() => known[host] = await Dns.GetHostAddressesAsync(host, CancellationToken.None).ConfigureAwait(false);
    }

    /// <summary>
    /// Tries the addresses in parallel, each started a moment after the one before, and returns the first connection. If they were tried one by one,
    /// an unreachable IPv6 address could delay the IPv4 address until a timeout.
    /// </summary>
    private static async Task<Socket> DialAll(IPAddress[] addresses, int port, CancellationToken end)
    {
        using var needed = CancellationTokenSource.CreateLinkedTokenSource(end);
        var tries = new List<Task<Socket>>();
        foreach (var address in addresses)
        {
            var delay = Task.WhenAny([.. tries.TakeLast(1), Task.Delay(tries.Count * headStart, needed.Token)]);
            tries.Add(Dial(address, port, delay, needed));
        }
        Socket? found = null;
        await foreach (var ended in Task.WhenEach(tries).ConfigureAwait(false))
        {
            if (!ended.IsCompletedSuccessfully) continue;
            if (found != null) ended.Result.Dispose();
            found ??= ended.Result;
        }
        return found ?? await tries[^1].ConfigureAwait(false); // without a connection, this throws the error of the last try
    }

    /// <param name="delay">Completes when this address may be tried.</param>
    /// <param name="needed">Cancelled as soon as there is a connection, which stops all other tries.</param>
    private static async Task<Socket> Dial(IPAddress address, int port, Task delay, CancellationTokenSource needed)
    {
        await delay.ConfigureAwait(false);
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
