using System.Text;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Bench;

/// <summary>Calls the game server, as the game does.</summary>
internal static class ServerCaller
{
    public static Task<AuthResponseTO> SignIn(HttpClient client)
        => Call(client, Calls.SignIn.Authorize, new AuthTO { guid = Guid.NewGuid().ToString() });

    public static async Task<TAnswer> Call<TRequest, TAnswer>(HttpClient client, Call<TRequest, TAnswer> call, TRequest request, string? token = null)
        where TRequest : ModelTO
        => JSON.Deserialize<ResponseData<TAnswer>>(Encoding.UTF8.GetString(await Do(client, call, request, token)))!.data!;

    /// <summary>Asks for the address of the match server.</summary>
    public static async Task<MatchAddress> FindMatchServer(HttpClient client, string token)
        => MatchAddress.Of(await Call(client, Calls.Matches.ChooseServer, new ChooseGameServerTO { exact = RulesHash.Current }, token))!;

    /// <summary>The version of the player's document, from an answer.</summary>
    public static string ReadVersion(byte[] response) => Encoding.UTF8.GetString(response.AsSpan(5, response.AsSpan().IndexOf((byte)',') - 5));

    /// <summary>Calls the server, and returns the raw answer.</summary>
    /// <param name="known">The version of the player's document that the client already has, from the server's last answer.</param>
    public static async Task<byte[]> Do(HttpClient client, Call call, ModelTO request, string? token = null, string? known = null)
    {
        using var message = new HttpRequestMessage(HttpMethod.Post, call.path);
        message.Content = new StringContent(JSON.Serialize(new RequestData<ModelTO>(request)), Encoding.UTF8, "application/json");
        if (token != null) message.Headers.Add("token", token);
        if (known != null) message.Headers.Add("Known", known);
        using var response = await client.SendAsync(message);
        var text = await response.Content.ReadAsByteArrayAsync();
        return text.AsSpan().IndexOf("\"error\":null"u8) > 0 ? text : throw new InvalidOperationException(Encoding.UTF8.GetString(text));
    }
}
