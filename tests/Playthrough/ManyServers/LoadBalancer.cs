using System.Net.Sockets;

namespace Playthrough.ManyServers;

/// <summary>
/// Distributes requests to the servers, like a web server in front of them. Each request goes to the next server, and to another one if that server
/// dies or hangs before it has answered.
/// </summary>
internal sealed class LoadBalancer() : DelegatingHandler(new SocketsHttpHandler())
{
    private const int MaxTries = 20;

    /// <summary>Part of the answer when the database is too busy or was unavailable for too long. Players then press the button again.</summary>
    private const string CantSave = "\"key\":\"CantSave\"";

    /// <summary>How long a server may take to answer before another one is asked.</summary>
    public static readonly TimeSpan longestWait = TimeSpan.FromSeconds(25);

    private static readonly TimeSpan pause = TimeSpan.FromMilliseconds(200);

    private int next;

    /// <summary>The ports of the servers.</summary>
    private volatile int[] ports = [];

    /// <summary>Sends all further requests to these servers.</summary>
    public void Open(ClusterServer[] servers) => ports = Array.ConvertAll(servers, server => server.port);

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken end)
    {
        request.Headers.Add("Press", $"{Guid.NewGuid():N}"); // lets servers recognise a repeated request that has already been carried out
        var call = request.RequestUri!.PathAndQuery;
        for (var tries = 1; ; tries++)
        {
            using var timeout = CancellationTokenSource.CreateLinkedTokenSource(end);
            timeout.CancelAfter(longestWait);
            try
            {
                var all = ports;
                request.RequestUri = new($"http://127.0.0.1:{all[(uint)Interlocked.Increment(ref next) % all.Length]}{call}");
                var response = await base.SendAsync(request, timeout.Token);
                await response.Content.LoadIntoBufferAsync(timeout.Token);
                if (tries == MaxTries || !(await response.Content.ReadAsStringAsync(end)).Contains(CantSave)) return response;
            }
            catch (Exception error) when (error is HttpRequestException or SocketException or OperationCanceledException && tries < MaxTries)
            {
                await Task.Delay(pause, end);
            }
        }
    }
}
