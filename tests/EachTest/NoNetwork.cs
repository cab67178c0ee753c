using VL2.Online;

namespace Game.Tests;

/// <summary>
/// The network of tests that don't bring a server: every call fails at once. A real network would answer at some later moment, maybe in the middle
/// of another test.
/// </summary>
internal sealed class NoNetwork : HttpMessageHandler
{
    public static void Use() => HttpSender.Use(new NoNetwork());

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
        => throw new HttpRequestException(HttpRequestError.NameResolutionError);
}
