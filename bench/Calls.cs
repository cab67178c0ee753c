using System.Text;
using VL2.ServerApi;

namespace Bench;

/// <summary>Calls to the game server, as the game makes them.</summary>
internal static class Calls
{
    public static Task<AuthResponseTO> SignIn(HttpClient client)
        => Call<AuthResponseTO>(client, "v/profile/auth", new AuthTO { guid = Guid.NewGuid().ToString() });

    public static async Task<T> Call<T>(HttpClient client, string path, ModelTO request, string? token = null)
        => JSON.Deserialize<ResponseData<T>>(Encoding.UTF8.GetString(await Call(client, path, request, token)))!.data!;

    /// <summary>For those who don't look at the answer.</summary>
    public static async Task<byte[]> Call(HttpClient client, string path, ModelTO request, string? token = null)
    {
        using var message = new HttpRequestMessage(HttpMethod.Post, path);
        message.Content = new StringContent(JSON.Serialize(new RequestData<ModelTO>(request)), Encoding.UTF8, "application/json");
        if (token != null) message.Headers.Add("token", token);
        using var answer = await client.SendAsync(message);
        var text = await answer.Content.ReadAsByteArrayAsync();
        return text.AsSpan().IndexOf("\"error\":null"u8) > 0 ? text : throw new InvalidOperationException(Encoding.UTF8.GetString(text));
    }
}
