using System.Globalization;
using System.Net;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Runtime.CompilerServices;
using System.Security.Authentication;
using System.Text;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace VL2.Online;

/// <summary>Sends requests to servers, and returns their replies without parsing them.</summary>
public static class HttpSender
{
    // The maximum number of times that a request is repeated after its connection has failed. The server on this machine can be missing for a moment:
    // one copy of the game runs it for all others, and when that copy ends, another one takes over.
    private const int Repeats = 3;
    private static readonly TimeSpan pause = TimeSpan.FromSeconds(0.4), timeToUpload = TimeSpan.FromSeconds(30);

    private const int LongestReply = 16 << 20;

    /// <summary>
    /// The client for each <see cref="ServerConnector"/>. The game creates a new connector at each sign-in, and so also gets new connections.
    /// </summary>
    private static readonly ConditionalWeakTable<ServerConnector, HttpClient> clients = [];

    /// <summary>The client that tests and tools use instead of the network; null if the network is used.</summary>
    private static HttpClient? testClient;

    /// <summary>
    /// Replaces the network by a server in this process, for tests and tools; null restores the network. Even if this server replies immediately, the
    /// callback of a call runs only in the next frame.
    /// </summary>
    public static void Use(HttpMessageHandler? server) => testClient = server == null ? null : Connect(server);

    /// <param name="known">The stored reply to the same request; null if there is none. The server can answer that it is still valid.</param>
    /// <param name="timeout">Seconds until the request times out, including all repeats.</param>
    /// <param name="version">
    /// The version of the player's data in the game. The response to a call that changes something also contains all changes since this version.
    /// </param>
    public static Task<Reply> Send(OutgoingRequest request, Reply? known, int timeout, int version)
    {
        var (server, serverConnector) = (testClient, UsersManager.context.serverConnector); // both can be replaced before the other thread reads them
        return server == null ? Task.Run(Ask) : Ask(); // on another thread, because opening the first connection can take long

        Task<Reply> Ask() => HttpSender.Ask(() => server ?? FindClient(serverConnector), request, known, timeout, version);
    }

    /// <summary>Uploads statistics to a server that collects them.</summary>
    /// <returns>The status code of the response; null if the server doesn't answer.</returns>
    public static async Task<HttpStatusCode?> Upload(Uri server, string token, byte[] lines)
    {
        using var end = new CancellationTokenSource(timeToUpload, ConnectionClock.source);
        using var request = new HttpRequestMessage(HttpMethod.Put, server) { Content = new ByteArrayContent(lines) };
        AddHeader(request.Headers, "Tracora-Access-Token", token);
        AddHeader(request.Headers, "Tracora-Access-Key", token);
        try
        {
            using var response
                = await (testClient ?? FindClient(UsersManager.context.serverConnector)).SendAsync(request, end.Token).ConfigureAwait(false);
            return response.StatusCode;
        }
        catch (Exception error) when (IsLost(error) || error is OperationCanceledException)
        {
            return null;
        }
    }

    /// <summary>
    /// Gives up the current connections, and repeats pending calls on new ones. After a change of the network, or when a router has dropped the
    /// connections, the system notices only after minutes that they are dead.
    /// </summary>
    public static void Reconnect()
    {
        if (clients.Remove(UsersManager.context.serverConnector, out var silent)) silent.CancelPendingRequests();
    }

    private static HttpClient FindClient(ServerConnector serverConnector)
        => clients.GetValue(serverConnector, key => Connect(HttpHandlers.Open(key)));

    private static HttpClient Connect(HttpMessageHandler way) => new(way, disposeHandler: false)
    {
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = LongestReply,
    };

    private static async Task<Reply> Ask(Func<HttpClient> findClient, OutgoingRequest request, Reply? known, int timeout, int version)
    {
        using var end = new CancellationTokenSource(TimeSpan.FromSeconds(timeout), ConnectionClock.source);
        for (var repeats = 0; ; repeats++)
        {
            var client = findClient();
            try
            {
                using var message = Write(request, version, known?.tag);
                using var response = await client.SendAsync(message, end.Token).ConfigureAwait(false);
                return await Read(response, known).ConfigureAwait(false);
            }
            catch (HttpRequestException error) when (error.InnerException is AuthenticationException certificate)
            {
                return Reply.NotTrusted(certificate.Message);
            }
            catch (Exception error) when (repeats < Repeats && (IsLost(error) || client != findClient())
                && error is not HttpRequestException { HttpRequestError: HttpRequestError.NameResolutionError })
            {
                if (testClient == null) await Task.Delay(pause).ConfigureAwait(false);
            }
            catch (OperationCanceledException)
            {
                return Reply.TimedOut();
            }
            catch (Exception error) // a server can also send an invalid host, or a token that no header accepts
            {
                return Reply.Failed(error.Message, isLost: IsLost(error));
            }
        }
    }

    /// <summary>
    /// Whether the connection has failed. If a server dies right after it has accepted a connection, the exception is a plain
    /// <see cref="SocketException"/>.
    /// </summary>
    private static bool IsLost(Exception error) => error is HttpRequestException or SocketException;

    private static HttpRequestMessage Write(OutgoingRequest request, int version, string? tag)
    {
        var message = new HttpRequestMessage(HttpMethod.Post, $"{request.host}/{request.call.path}")
        {
            Content = new StringContent(request.text, Encoding.UTF8, "application/json"),
        };
        AddHeader(message.Headers, "token", request.token);
        AddHeader(message.Headers, "Press", request.press);
        AddHeader(message.Headers, "Price", request.price);
        AddHeader(message.Headers, "Known", request.press == null || version == 0 ? null : version.ToString(CultureInfo.InvariantCulture));
        AddHeader(message.Headers, "E-Tag", tag);
        AddHeader(message.Headers, "Accept", "application/json, text/javascript, text/json, */*");
        return message;
    }

    private static void AddHeader(HttpRequestHeaders headers, string name, string? value)
    {
        if (!string.IsNullOrEmpty(value)) headers.Add(name, value);
    }

    private static async Task<Reply> Read(HttpResponseMessage response, Reply? known)
    {
        if (response.StatusCode == HttpStatusCode.NotModified && known != null) return known;
        if (response.StatusCode != HttpStatusCode.OK) return Reply.Failed($"{(int)response.StatusCode} {response.ReasonPhrase}");
        var text = await response.Content.ReadAsStringAsync().ConfigureAwait(false);
        return new(text, response.Headers.TryGetValues("E-Tag", out var tags) ? tags.First() : null);
    }
}
