namespace Gallery.Tests;

/// <summary>Never answers. Scenes that save something would otherwise leave the news that they can't.</summary>
internal sealed class SilentServer : HttpMessageHandler
{
    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
        => new TaskCompletionSource<HttpResponseMessage>().Task.WaitAsync(cancellation);
}
