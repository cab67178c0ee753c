using System.Text;
using KX.Engine;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Web;

/// <summary>A player who connects through the network, as the game does. The client accepts everything.</summary>
/// <param name="secret">The same secret signs in as the same player.</param>
internal sealed class Guest(string host, int port, string? secret = null)
{
    private static readonly HttpClient client = new();

    private readonly MatchClient server = new MultiplayerManager(new TcpConnector(), TimeProvider.System.GetMonotonicTime).BeginMatch();
    private string? token;
    private bool hasBegun;

    public Matching.Result? match { get; private set; }

    public async Task<long> SignIn()
    {
        var answer = await Call(Calls.SignIn.Authorize, new AuthTO { guid = secret ?? Guid.NewGuid().ToString() });
        token = answer.token;
        return answer.userId;
    }

    /// <summary>Goes through all steps until a match has begun.</summary>
    public async Task Search()
    {
        if (token == null) await SignIn();
        var way = await Call(Calls.Matches.ChooseServer, new ChooseGameServerTO { exact = RulesHash.Current });
        server.Subscribe(MessageName.Connected, () => server.Match(new() { exact = RulesHash.Current }));
        server.Subscribe(MessageName.onReadyToCountdown, server.Ready);
        server.Subscribe<Matching.Result>(MessageName.onReady, ready =>
        {
            match = ready;
            server.SetProgress(1, completed: true);
        });
        server.Subscribe(MessageName.onProgressReady, () => hasBegun = true);
        server.Connect(MatchAddress.Of(way)!);
    }

    public bool HasBegun()
    {
        server.Update();
        return hasBegun;
    }

    public async Task<TAnswer> Call<TRequest, TAnswer>(Call<TRequest, TAnswer> call, TRequest request) where TRequest : ModelTO
        => (await Ask(call, request)).data!;

    public async Task<ResponseData<TAnswer>> Ask<TRequest, TAnswer>(Call<TRequest, TAnswer> call, TRequest request) where TRequest : ModelTO
    {
        using var message = new HttpRequestMessage(HttpMethod.Post, $"http://{host}:{port}/{call.path}");
        message.Content = new StringContent(JSON.Serialize(new RequestData<ModelTO>(request)), Encoding.UTF8, "application/json");
        if (token != null) message.Headers.Add("token", token);
        using var response = await client.SendAsync(message);
        return JSON.Deserialize<ResponseData<TAnswer>>(await response.Content.ReadAsStringAsync())!;
    }
}
