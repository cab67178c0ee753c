using System.Net;
using System.Runtime.InteropServices;
using KX.Engine;
using Microsoft.AspNetCore.Connections;

namespace Server.Web;

/// <summary>
/// Limits the connections to this server, in total and from each IPv4 address or IPv6 network. When a limit is reached, idle connections are closed
/// first to make room for new ones.
/// </summary>
internal sealed class ConnectionLimits(int max, TimeProvider? time = null)
{
    /// <summary>
    /// A connection that is older than this counts as idle, unless it is a player's match connection. It may still carry a call, but if it is closed,
    /// the client repeats the call on a new connection.
    /// </summary>
    private static readonly TimeSpan longestCall = TimeSpan.FromSeconds(5);

    /// <summary>
    /// The maximum number of connections: enough for some thousand players. Each has one for matches, and now and then a few for calls.
    /// </summary>
    private const int Largest = 12_000;

    /// <summary>
    /// The maximum number of connections from one address or network. Many players can share an address, such as that of a school, or of a web server
    /// through which all calls come.
    /// </summary>
    private readonly int maxPerAddress = int.Max(1, max / 3);

    /// <summary>An address with no more connections than this only loses idle ones.</summary>
    private readonly int protectedPerAddress = int.Max(1, max / 12);

    private readonly TimeProvider time = time ?? TimeProvider.System;

    /// <summary>
    /// Limits how many connections from one address or network are encrypted. Each costs two milliseconds of computing time, before the client has
    /// shown a ticket. After a restart of the server, all players behind a shared address return at once.
    /// </summary>
    private readonly RateLimits<IPAddress> encrypted = new((time ?? TimeProvider.System).GetMonotonicTime, perSecond: 100, atOnce: 200);
    private readonly Dictionary<IPAddress, List<Entry>> places = [];

    /// <summary>The match connections of players who have the game open.</summary>
    private readonly HashSet<ConnectionContext> matchConnections = [];
    private int count;

    /// <summary>
    /// Creates limits that suit this machine. Each connection takes one of the files that a process can have open, and half of these are left for
    /// other purposes.
    /// </summary>
    public static ConnectionLimits OfThisMachine() => new((int)ulong.Min(Largest, GetOpenFileLimit() / 2));

    public bool TryEnter(IPAddress address, ConnectionContext connection)
    {
        var network = ClientAddress.GetNetwork(address);
        lock (places)
        {
            var present = places.GetValueOrDefault(network, []);
            var isAddressFull = present.Count >= maxPerAddress;
            if (isAddressFull && !TryEndIdle(present)) return false;
            if (!isAddressFull && count >= max && !TryMakeRoom(present.Count)) return false;
            present.Add(new(connection, time.GetTimestamp()));
            places[network] = present;
            count++;
            return true;
        }
    }

    /// <summary>Counts a connection that a client wants to encrypt. Returns false if there were too many from its address lately.</summary>
    public bool TryEncrypt(ConnectionContext connection) => encrypted.Take(ClientAddress.GetNetwork(GetAddress(connection)));

    /// <summary>Marks a connection as a player's match connection, which never counts as idle.</summary>
    public void Keep(ConnectionContext connection)
    {
        lock (places)
            if (!connection.ConnectionClosed.IsCancellationRequested) matchConnections.Add(connection); // a closed connection would never be removed
    }

    /// <summary>Removes a connection that has ended.</summary>
    public void Leave(IPAddress address, ConnectionContext connection)
    {
        var network = ClientAddress.GetNetwork(address);
        lock (places)
        {
            matchConnections.Remove(connection);
            if (!places.TryGetValue(network, out var present)) return;
            count -= present.RemoveAll(entry => entry.connection == connection);
            if (present.Count == 0) places.Remove(network);
        }
    }

    /// <summary>Tries to close a connection from the address with the most connections, preferably an idle one.</summary>
    /// <param name="present">The number of connections from the address of the new connection.</param>
    private bool TryMakeRoom(int present)
    {
        var largest = places.Values.MaxBy(others => others.Count)!;
        if (TryEndIdle(largest)) return true;
        if (largest.Count <= int.Max(protectedPerAddress, present + 1)) return false;
        End(largest, largest.Count - 1);
        return true;
    }

    private bool TryEndIdle(List<Entry> present)
    {
        var oldest = present.FindIndex(entry => !matchConnections.Contains(entry.connection) && time.GetElapsedTime(entry.start) > longestCall);
        if (oldest >= 0) End(present, oldest);
        return oldest >= 0;
    }

    private void End(List<Entry> present, int index)
    {
        var connection = present[index].connection;
        present.RemoveAt(index);
        count--;
        connection.Abort(new("Closed to make room for other connections"));
    }

    public static IPAddress GetAddress(ConnectionContext connection) => (connection.RemoteEndPoint as IPEndPoint)?.Address ?? IPAddress.None;

    private static ulong GetOpenFileLimit()
    {
        if (OperatingSystem.IsWindows()) return ulong.MaxValue;
        return GetLimit(OperatingSystem.IsMacOS() ? 8 : 7, out var limit) == 0 ? limit.current : 1024;
    }

    [DllImport("libc", EntryPoint = "getrlimit")]
    private static extern int GetLimit(int resource, out Limit limit);

    private readonly record struct Entry(ConnectionContext connection, long start);

    private struct Limit
    {
        public ulong current, highest;
    }
}

/// <summary>Accepts connections as long as there is room for them. All others are closed at once, before anything is done for them.</summary>
internal sealed class LimitedListenerFactory(IConnectionListenerFactory factory, ConnectionLimits connectionLimits) : IConnectionListenerFactory
{
    public async ValueTask<IConnectionListener> BindAsync(EndPoint endPoint, CancellationToken end)
        => new Listener(await factory.BindAsync(endPoint, end), connectionLimits);

    private sealed class Listener(IConnectionListener listener, ConnectionLimits connectionLimits) : IConnectionListener
    {
        public EndPoint EndPoint => listener.EndPoint;

        public async ValueTask<ConnectionContext?> AcceptAsync(CancellationToken end)
        {
            while (await listener.AcceptAsync(end) is { } connection)
            {
                var address = ConnectionLimits.GetAddress(connection);
                if (connectionLimits.TryEnter(address, connection))
                {
                    connection.ConnectionClosed.Register(() => connectionLimits.Leave(address, connection));
                    return connection;
                }
                connection.Abort();
                await connection.DisposeAsync();
            }
            return null;
        }

        public ValueTask UnbindAsync(CancellationToken end) => listener.UnbindAsync(end);

        public ValueTask DisposeAsync() => listener.DisposeAsync();
    }
}
