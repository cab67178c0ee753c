using System.Net.Sockets;

namespace Playthrough.ManyServers;

/// <summary>
/// Stands before the servers, as a web server does: each call goes to the next one, and on to another if that dies or hangs before it has answered.
/// </summary>
internal sealed class Gate() : DelegatingHandler(new SocketsHttpHandler())
{
    private const int MostTries = 20;

    /// <summary>What an answer says when the database was away for too long, or is too busy. Then people press once more.</summary>
    private const string CantSave = "\"key\":\"CantSave\"";

    /// <summary>How long a server may take for an answer before another one is asked.</summary>
    public static readonly TimeSpan longestWait = TimeSpan.FromSeconds(25);

    private static readonly TimeSpan pause = TimeSpan.FromMilliseconds(200);

    private int next;

    /// <summary>The ports at which the servers listen.</summary>
    private volatile int[] ports = [];

    /// <summary>Lets all calls go to these servers from now on.</summary>
    public void Open(TownServer[] servers) => ports = Array.ConvertAll(servers, server => server.port);

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken end)
    {
        request.Headers.Add("Press", $"{Guid.NewGuid():N}"); // what comes a second time has happened
        var call = request.RequestUri!.PathAndQuery;
        for (var tries = 1; ; tries++)
        {
            using var patience = CancellationTokenSource.CreateLinkedTokenSource(end);
            patience.CancelAfter(longestWait);
            try
            {
                var all = ports;
                request.RequestUri = new($"http://127.0.0.1:{all[(uint)Interlocked.Increment(ref next) % all.Length]}{call}");
                var answer = await base.SendAsync(request, patience.Token);
                await answer.Content.LoadIntoBufferAsync(patience.Token);
                if (tries == MostTries || !(await answer.Content.ReadAsStringAsync(end)).Contains(CantSave)) return answer;
            }
            catch (Exception error) when (error is HttpRequestException or SocketException or OperationCanceledException && tries < MostTries)
            {
                await Task.Delay(pause, end);
            }
        }
    }
}
