using System.Net;
using System.Net.Sockets;
using VL2.Managers.Multiplayer;

namespace VL2.Online;

/// <summary>
/// Creates the HTTP handlers that open connections to servers. They follow no redirects, because the player's token must not reach another server.
/// </summary>
internal static class HttpHandlers
{
    private static readonly SystemProxy proxy = new();

    public static SocketsHttpHandler Open(ServerConnector serverConnector) => new()
    {
        AllowAutoRedirect = false,
        AutomaticDecompression = DecompressionMethods.GZip,
        UseCookies = false,
        Proxy = proxy,
        ConnectCallback = (call, end) => Dial(serverConnector, call.DnsEndPoint, call.InitialRequestMessage, end),
    };

    private static async ValueTask<Stream> Dial(ServerConnector serverConnector, DnsEndPoint place, HttpRequestMessage request, CancellationToken end)
    {
        var socket = await (IsForProxy(request) ? new() : serverConnector).Connect(place.Host, place.Port, end).ConfigureAwait(false);
        return new Connection(socket);
    }

    /// <summary>Whether a request goes through a proxy. Then the address of the connection says nothing about where the server is.</summary>
    private static bool IsForProxy(HttpRequestMessage request) => request.Method == HttpMethod.Connect || proxy.GetProxy(request.RequestUri!) != null;

    /// <summary>
    /// A connection that discards unsent data when it is closed. Normally, the system still sends such data. A request could then arrive after its
    /// own repetition on another connection.
    /// </summary>
    private sealed class Connection(Socket socket) : NetworkStream(socket, ownsSocket: true)
    {
        protected override void Dispose(bool disposing)
        {
            if (disposing) Socket.Close(timeout: 0);
            base.Dispose(disposing);
        }
    }

    /// <summary>The proxy of the system. It isn't used for servers on this machine, because a proxy would look for them on its own machine.</summary>
    private sealed class SystemProxy : IWebProxy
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
