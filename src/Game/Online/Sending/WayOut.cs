using System.Net;
using System.Net.Sockets;
using VL2.Managers.Multiplayer;

namespace VL2.Online;

/// <summary>The way of calls through the network. It follows no redirection, since a token must not go to somebody else.</summary>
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

    /// <summary>Whether a proxy is dialled. That may well be in the player's home, and nobody knows how it reaches the server.</summary>
    private static bool IsForProxy(HttpRequestMessage request) => request.Method == HttpMethod.Connect || proxy.GetProxy(request.RequestUri!) != null;

    /// <summary>
    /// A connection on which nothing arrives any more once it was given up. The system would go on sending what it still has, and a question that was
    /// asked again on another one would come after its repeat: of two codes for another machine, say, only the last one holds.
    /// </summary>
    private sealed class Connection(Socket socket) : NetworkStream(socket, ownsSocket: true)
    {
        protected override void Dispose(bool disposing)
        {
            if (disposing) Socket.Close(timeout: 0);
            base.Dispose(disposing);
        }
    }

    /// <summary>
    /// The proxy that the system names, but not on the way to a server on this machine: a proxy would look for that on its own machine.
    /// </summary>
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
