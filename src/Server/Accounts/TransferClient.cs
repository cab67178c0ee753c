using System.Net.Sockets;
using System.Text;
using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>The server inside the game on another machine.</summary>
internal static class TransferClient
{
    private const int LongestAnswer = 4 << 20, Tries = 3;

    /// <summary>How long to wait before the next try: the server is unreachable for a moment while it opens to the network.</summary>
    private static readonly TimeSpan pause = TimeSpan.FromSeconds(0.4);

    private static readonly HttpClient client = new(new SocketsHttpHandler { UseProxy = false, AllowAutoRedirect = false })
    {
        Timeout = TimeSpan.FromSeconds(5), MaxResponseContentBufferSize = LongestAnswer,
    };

    /// <summary>Calls the other server, and tries again if there is no connection or no answer. The call must be one that can be repeated.</summary>
    /// <exception cref="RefusedException">The other server has refused the call, or doesn't answer.</exception>
    public static async Task<TAnswer> Ask<TRequest, TAnswer>(string address, Call<TRequest, TAnswer> call, TRequest request) where TRequest : ModelTO
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var server) || server.Scheme is not ("http" or "https")) throw Silence();
        var text = JSON.Serialize(new RequestData<ModelTO>(request));
        for (var left = Tries; ; left--)
            try
            {
                using var body = new StringContent(text, Encoding.UTF8, "application/json");
                using var reply = await client.PostAsync(new Uri(server, call.path), body);
                var answer = JSON.Deserialize<ResponseData<TAnswer>>(await reply.Content.ReadAsStringAsync());
                if (answer?.error is { } error) throw RefusedException.Of(error);
                return answer is { data: { } data } ? data : throw Silence();
            }
            catch (Exception error) when (error is HttpRequestException or SocketException or OperationCanceledException)
            {
                if (left == 1) throw Silence();
                await Task.Delay(pause);
            }
    }

    private static RefusedException Silence() => new(ErrorCode.NOT_FOUND, "No server responds at this address", ErrorKey.NobodyThere);
}
