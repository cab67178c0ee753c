using VL2.Online;

namespace Game.Tests;

/// <summary>
/// The network for tests without a server: every request fails at once. A real network would answer at some later moment, possibly in the middle of
/// another test.
/// </summary>
internal sealed class NoNetwork : HttpMessageHandler
{
    public static void Use() => HttpSender.Use(new NoNetwork());

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
        => throw new HttpRequestException(HttpRequestError.NameResolutionError);
}
