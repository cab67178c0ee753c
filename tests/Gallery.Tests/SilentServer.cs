namespace Gallery.Tests;

/// <summary>A server that never answers. If requests failed instead, scenes that save something would show an error message.</summary>
internal sealed class SilentServer : HttpMessageHandler
{
    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
        => new TaskCompletionSource<HttpResponseMessage>().Task.WaitAsync(cancellation);
}
