using System.Text;
using Server.Store;
using Server.Web;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Web;

/// <summary>Clients of matches over real lines, at the port where calls come in as well.</summary>
public sealed class MatchLineTests : IDisposable
{
    private readonly GameServer heart = new(new MemoryStore());
    private readonly WebServer web;
    private readonly HttpClient calls = new();

    public MatchLineTests() => web = new WebServer(Task.FromResult(heart), new ServerOptions { port = 0 });

    public void Dispose()
    {
        calls.Dispose();
        web.Dispose();
        heart.Dispose();
    }

    [Fact]
    public async Task TwoPeopleFindEachOther()
    {
        var (ann, bob) = (new Guest(await Choose()), new Guest(await Choose()));
        Assert.True(SpinWait.SpinUntil(() => ann.HasBegun() & bob.HasBegun(), TimeSpan.FromSeconds(15)));
        Assert.Equal(JSON.Serialize(ann.match), JSON.Serialize(bob.match));
        Assert.Equal([false, false], ann.match!.connectedPlayers.Select(player => player.isBot));
    }

    [Fact]
    public async Task WhoIsAloneMeetsComputerPlayersAtOnce()
    {
        var ann = new Guest(await Choose());
        Assert.True(SpinWait.SpinUntil(ann.HasBegun, TimeSpan.FromSeconds(15)));
        Assert.Single(ann.match!.connectedPlayers, player => !player.isBot);
    }

    /// <summary>All that a game asks on its way to a match.</summary>
    private async Task<ChooseGameServerResponseTO> Choose()
    {
        var token = (await Call<AuthResponseTO>("v/profile/auth", new AuthTO { guid = Guid.NewGuid().ToString() })).token!;
        return await Call<ChooseGameServerResponseTO>("v/game/choose", new ChooseGameServerTO { exact = RulesMark.Current }, token);
    }

    private async Task<T> Call<T>(string path, ModelTO request, string? token = null)
    {
        using var message = new HttpRequestMessage(HttpMethod.Post, $"http://localhost:{web.port}/{path}");
        message.Content = new StringContent(JSON.Serialize(new RequestData<ModelTO>(request)), Encoding.UTF8, "application/json");
        if (token != null) message.Headers.Add("token", token);
        using var answer = await calls.SendAsync(message);
        return JSON.Deserialize<ResponseData<T>>(await answer.Content.ReadAsStringAsync())!.data!;
    }

    /// <summary>Somebody whose client agrees to everything.</summary>
    private sealed class Guest
    {
        private readonly MultiplayerManager server = new(new TcpConnector(), TcpConnector.GetCurrentMilliseconds);
        private bool hasBegun;

        public Guest(ChooseGameServerResponseTO way)
        {
            server.onConnected = () => server.Match(new() { exact = RulesMark.Current });
            server.onReadyToCountdown = server.Ready;
            server.onReady = ready =>
            {
                match = ready;
                server.SetProgress(1, completed: true);
            };
            server.onProgressReady = _ => hasBegun = true;
            server.Connect(new(way.host!, way.port, way.ticket!));
        }

        public Matching.Result? match { get; private set; }

        public bool HasBegun()
        {
            server.Update();
            return hasBegun;
        }
    }
}
