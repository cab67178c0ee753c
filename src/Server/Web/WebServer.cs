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
/// Hands calls from the network to the game server, and clients to its matches. It uses nothing of ASP.NET Core but its listener, so that it's there
/// at once.
/// </summary>
public sealed class WebServer : IDisposable
{
    /// <summary>How many bytes of a call that nobody reads are taken in at most, until whoever sends it hears why.</summary>
    private const int LongestRest = 512 * 1024;

    /// <summary>How many bytes wait here of whoever says more before they are answered, or have read their answer. Thousands can do that.</summary>
    private const int LongestUnread = 64 * 1024;

    /// <summary>How many bytes the system takes in for each connection until they arrive. With fewer, long answers are slow from afar.</summary>
    internal const int LongestUnsent = 128 * 1024;

    private readonly KestrelServer listener;

    public readonly int port;

    /// <param name="server">The heart of the server. Calls wait until it's there.</param>
    /// <exception cref="IOException">Another program has the port.</exception>
    public WebServer(Task<GameServer> server, ServerOptions options) : this(server, options, Crowd.OfThisMachine()) { }

    internal WebServer(Task<GameServer> server, ServerOptions options, Crowd crowd)
    {
        port = options.port == 0 ? FindFreePort() : options.port;
        var kestrel = new KestrelServerOptions { AddServerHeader = false, Limits = { MaxRequestBodySize = LongestRest } };
        if (options.isOpen) kestrel.ListenAnyIP(port, Share);
        else kestrel.ListenLocalhost(port, Share);
        var transport = new SocketTransportFactory(Options.Create(new SocketTransportOptions
        {
            MaxReadBufferSize = LongestUnread, CreateBoundListenSocket = Listen,
        }), NullLoggerFactory.Instance);
        var door = new GuardedDoor(transport, crowd);
        listener = new KestrelServer(Options.Create(kestrel), door, NullLoggerFactory.Instance);
        var known = options with { port = port };
        var budget = new TextBudget();
        listener.StartAsync(new Application(new(server, known, budget), new(server, known, budget)), default).GetAwaiter().GetResult();

        void Share(ListenOptions listening) => listening.Use(calls => new SharedPort(server, crowd, calls).Serve);
    }

    public void Dispose()
    {
        // calls that are being answered get half a second
        using var patience = new CancellationTokenSource(500);
        listener.StopAsync(patience.Token).GetAwaiter().GetResult();
        listener.Dispose();
    }

    /// <summary>All connections have the limits of this socket. Without one the system takes in 4 MB for each caller who reads nothing.</summary>
    private static Socket Listen(EndPoint place)
    {
        var socket = SocketTransportOptions.CreateDefaultBoundListenSocket(place);
        socket.SendBufferSize = LongestUnsent;
        return socket;
    }

    /// <summary>
    /// A port that nobody has. It is below those that the system lends to whoever calls somebody: one of these could be taken in the moment in which
    /// a server opens anew.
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

    private sealed class Application(CallReader calls, StatisticsReader statistics) : IHttpApplication<HttpContext>
    {
        public HttpContext CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

        public Task ProcessRequestAsync(HttpContext context)
            => HttpMethods.IsPut(context.Request.Method) ? statistics.Answer(context) : calls.Answer(context);

        public void DisposeContext(HttpContext context, Exception? exception) { }
    }
}
