using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;
using Server.Usage;

namespace Server.Web;

/// <summary>
/// Passes calls from the network to the game server, and match connections to its matches. Of ASP.NET Core, it runs only the listener, so that it
/// starts quickly.
/// </summary>
public sealed class WebServer : IDisposable
{
    /// <summary>How many bytes of a refused call are still read, so that its sender learns the reason.</summary>
    private const int LongestRest = 512 * 1024;

    /// <summary>How many received bytes of each connection can wait until the server reads them.</summary>
    private const int LongestUnread = 64 * 1024;

    /// <summary>The size of the system's send buffer for each connection. With less, long answers are slow over large distances.</summary>
    internal const int SendBufferSize = 128 * 1024;

    private readonly KestrelServer listener;

    public readonly int port;

    /// <param name="server">The game server. Calls wait until it is ready.</param>
    /// <exception cref="IOException">Another program has the port.</exception>
    public WebServer(Task<GameServer> server, ServerOptions options) : this(server, options, ConnectionLimits.OfThisMachine()) { }

    internal WebServer(Task<GameServer> server, ServerOptions options, ConnectionLimits connectionLimits)
    {
        port = options.port == 0 ? FindFreePort() : options.port;
        var kestrel = new KestrelServerOptions { AddServerHeader = false, Limits = { MaxRequestBodySize = LongestRest } };
        if (options.isOpen) kestrel.ListenAnyIP(port, Share);
        else kestrel.ListenLocalhost(port, Share);
        var transport = new SocketTransportFactory(Options.Create(new SocketTransportOptions
        {
            MaxReadBufferSize = LongestUnread, CreateBoundListenSocket = Listen,
        }), NullLoggerFactory.Instance);
        var listenerFactory = new LimitedListenerFactory(transport, connectionLimits);
        listener = new KestrelServer(Options.Create(kestrel), listenerFactory, NullLoggerFactory.Instance);
        var known = options with { port = port };
        var memoryLimit = new BodyMemoryLimit();
        listener.StartAsync(new Application(new(server, known, memoryLimit), new(server, known, memoryLimit)), default).GetAwaiter().GetResult();

        void Share(ListenOptions listening) => listening.Use(calls => new SharedPort(server, connectionLimits, calls).Serve);
    }

    public void Dispose()
    {
        // calls that are being answered get half a second to finish
        using var timeout = new CancellationTokenSource(500);
        listener.StopAsync(timeout.Token).GetAwaiter().GetResult();
        listener.Dispose();
    }

    /// <summary>
    /// Creates the listening socket with a small send buffer, which the accepted connections inherit. By default, the system could buffer 4 MB for
    /// each caller who reads nothing.
    /// </summary>
    private static Socket Listen(EndPoint endPoint)
    {
        var socket = SocketTransportOptions.CreateDefaultBoundListenSocket(endPoint);
        socket.SendBufferSize = SendBufferSize;
        return socket;
    }

    /// <summary>
    /// Finds a free port below those that the system assigns to outgoing connections. Otherwise, an outgoing connection could take the port while the
    /// server closes and opens again.
    /// </summary>
    private static int FindFreePort()
    {
        while (true)
            try
            {
                using var trial = new TcpListener(IPAddress.Loopback, RandomNumberGenerator.GetInt32(10_000, 32_000));
                trial.Start();
                return ((IPEndPoint)trial.LocalEndpoint).Port;
            }
            catch (SocketException error) when (error.SocketErrorCode == SocketError.AddressAlreadyInUse) { }
    }

    private sealed class Application(CallReader calls, UsageStatisticsReceiver statistics) : IHttpApplication<HttpContext>
    {
        public HttpContext CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

        public Task ProcessRequestAsync(HttpContext context)
            => HttpMethods.IsPut(context.Request.Method) ? statistics.Answer(context) : calls.Answer(context);

        public void DisposeContext(HttpContext context, Exception? exception) { }
    }
}
