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
    private readonly Func<IPAddress, bool> isAtHome = isAtHome ?? HomeNetwork.Has;

    /// <summary>The player's server. It is reached before all others, since only its answers name them.</summary>
    private volatile string? server;

    /// <summary>
    /// Whether the server was reached over the internet. That stays so: its name can lead there at first, and into the home a moment later.
    /// </summary>
    private volatile bool isOutside;

    /// <summary>Connects with the first address of a host that answers.</summary>
    /// <exception cref="SocketException">None does, or the server may not send the game there.</exception>
    public async Task Connect(Socket socket, string host, int port, CancellationToken end)
    {
        var addresses = await Dns.GetHostAddressesAsync(host, end).ConfigureAwait(false);
        if (isOutside) addresses = Array.FindAll(addresses, address => !isAtHome(address));
        if (addresses.Length == 0)
            throw new SocketException((int)SocketError.HostNotFound, $"A server in the internet can't send the game into the player's home: {host}");
        await socket.ConnectAsync(addresses, port, end).ConfigureAwait(false);
        server ??= host;
        if (host == server && !isAtHome(((IPEndPoint)socket.RemoteEndPoint!).Address)) isOutside = true;
    }
}
