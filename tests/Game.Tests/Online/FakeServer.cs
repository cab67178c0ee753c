using System.Net;
using System.Text;

namespace Game.Tests.Online;

/// <summary>Replaces the network: records the game's requests and returns the test's answers.</summary>
public sealed class FakeServer : HttpMessageHandler
{
    private readonly List<ReceivedRequest> received = [];

    /// <summary>The server's answer to each path. An exception stands for a network error.</summary>
    public Func<string, Task<HttpResponseMessage>> answer { get; set; } = _ => Task.FromResult(CreateResponse("""{"data":{}}"""));

    public IReadOnlyList<ReceivedRequest> questions => received;

    public static HttpResponseMessage CreateResponse(string text, HttpStatusCode status = HttpStatusCode.OK)
        => new(status) { Content = new StringContent(text, Encoding.UTF8) };

    public void Answer(string text, HttpStatusCode status = HttpStatusCode.OK) => answer = _ => Task.FromResult(CreateResponse(text, status));

    public void Fail(Exception error) => answer = _ => Task.FromException<HttpResponseMessage>(error);

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
    {
        var path = request.RequestUri!.AbsolutePath[1..];
        var headers = request.Headers.ToDictionary(header => header.Key, header => string.Join(",", header.Value));
        received.Add(new(request.RequestUri.Authority, path, headers, await request.Content!.ReadAsStringAsync(cancellation).ConfigureAwait(false)));
        return await answer(path).WaitAsync(cancellation).ConfigureAwait(false);
    }

    public sealed record ReceivedRequest(string host, string path, IReadOnlyDictionary<string, string> headers, string text)
    {
        public string? press => headers.GetValueOrDefault("Press");
    }
}
