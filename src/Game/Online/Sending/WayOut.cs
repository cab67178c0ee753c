using System.Net;
using System.Net.Sockets;
using VL2.Managers.Multiplayer;

namespace VL2.Online;

/// <summary>Opens the network connections for calls. They follow no redirects, since a token must not reach another server.</summary>
internal static class WayOut
{
    private static readonly OutsideProxy proxy = new();

    public static SocketsHttpHandler Open(Dialler dialler) => new()
    {
        AllowAutoRedirect = false,
        AutomaticDecompression = DecompressionMethods.GZip,
        UseCookies = false,
        Proxy = proxy,
        ConnectCallback = (call, end) => Dial(dialler, call.DnsEndPoint, call.InitialRequestMessage, end),
    };

    private static async ValueTask<Stream> Dial(Dialler dialler, DnsEndPoint place, HttpRequestMessage request, CancellationToken end)
    {
        var socket = await (IsForProxy(request) ? new() : dialler).Connect(place.Host, place.Port, end).ConfigureAwait(false);
        return new Connection(socket);
    }

    /// <summary>
    /// Whether this connects to a proxy. A proxy may be in the player's home network, but it is unknown how it reaches the server from there.
    /// </summary>
    private static bool IsForProxy(HttpRequestMessage request) => request.Method == HttpMethod.Connect || proxy.GetProxy(request.RequestUri!) != null;

    /// <summary>
    /// A connection that sends nothing more once it is closed. Otherwise the system would still send what it has buffered, and a request that was
    /// repeated on another connection could arrive after its repetition. Of two codes for another machine, for example, only the last one is valid.
    /// </summary>
    private sealed class Connection(Socket socket) : NetworkStream(socket, ownsSocket: true)
    {
        protected override void Dispose(bool disposing)
        {
            if (disposing) Socket.Close(timeout: 0);
            base.Dispose(disposing);
        }
    }

    /// <summary>The proxy of the system, but not for servers on this machine, since a proxy would look for those on its own machine.</summary>
    private sealed class OutsideProxy : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => HttpClient.DefaultProxy.Credentials;
            set => throw new NotSupportedException();
        }

        public Uri? GetProxy(Uri destination) => IsBypassed(destination) ? null : HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
