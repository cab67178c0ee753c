using KX;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.ServerApi;

namespace Game.Tests.Online;

/// <summary>Tests for the connection that is open between matches.</summary>
public sealed class MatchConnectionManagerTests : OnlineTest<FakeServer>
{
    private const string Way = """{"data":{"host":"here","port":1,"ticket":"0123456789abcdef0123456789abcdef"}}""";

    private readonly List<AcceptedLocalClient> clients = [];
    private readonly MatchConnectionManager manager;
    private bool isClosed;

    public MatchConnectionManagerTests()
    {
        server.Answer(Way);
        MatchConnectionManager.OpenConnection = () => new LocalConnection(Answer, ConnectionClock.GetMonotonicTime);
        manager = MatchConnectionManager.instance;
        Coroutines.Run(manager.InitializeAfterAuth(null), manager);
        Run(1);
    }

    [Fact]
    public void ConnectionIsRestoredWithGrowingRetryIntervals()
    {
        Run(30);
        Assert.Single(clients);
        isClosed = true;
        clients[0].Close();
        Run(5);
        Assert.Equal(3, clients.Count);
        Run(60);
        Assert.Equal(9, clients.Count);
        isClosed = false;
        Run(60);
        Assert.Equal((10, true), (clients.Count, manager.server.isAccepted));
        clients[^1].Close();
        Run(2);
        Assert.Equal((11, true), (clients.Count, manager.server.isAccepted));
    }

    [Fact]
    public void LateTicketIsUsedEvenIfNextRequestFailed()
    {
        var answer = new TaskCompletionSource<HttpResponseMessage>();
        server.answer = _ => answer.Task;
        clients[0].Close();
        Run(2);
        server.answer = _ => Task.FromResult(FakeServer.CreateResponse("""{"data":{}}"""));
        Run(4);
        answer.SetResult(FakeServer.CreateResponse(Way));
        driver.WaitUntil(() => clients.Count == 2);
    }

    [Fact]
    public void ReconnectingPausesInOfflineMode()
    {
        OfflineManager.SetOfflineMode(true);
        clients[0].Close();
        Run(60);
        Assert.Single(clients);
        OfflineManager.SetOfflineMode(false);
        Run(1);
        Assert.Equal(2, clients.Count);
    }

    /// <summary>Matches that use the connection reconnect by themselves.</summary>
    [Fact]
    public void AMatchReconnectsByItself()
    {
        var match = manager.server.BeginMatch();
        clients[0].Close();
        match.Update();
        Run(60);
        Assert.Single(clients);
        for (var tries = 0; tries < 20; tries++)
        {
            manager.server.Connect(new("here", 1, "mine"));
            clients[^1].Close();
            match.Update();
            Run(0.5f);
        }
        isClosed = true;
        match.Leave();
        Run(5);
        Assert.Equal(24, clients.Count); // as often as if the match hadn't tried to connect
    }

    [Fact]
    public void OngoingMatchIsRememberedWhileItCanBeRejoined()
    {
        Assert.Null(manager.ongoingMatch);
        SendOngoingMatch();
        Run(39);
        Assert.Equal(7, manager.ongoingMatch!.match.roomId);
        Run(2);
        Assert.Null(manager.ongoingMatch);

        SendOngoingMatch();
        manager.server.BeginMatch();
        Run(0.1f);
        manager.server.match!.Leave();
        Assert.Null(manager.ongoingMatch);

        void SendOngoingMatch()
        {
            clients[0].Send(new(MessageName.onMatchGoesOn,
                JSON.Serialize(new OngoingMatchTO { match = new() { roomId = 7 }, timeToReturn = 40_000 })));
            Run(0.1f);
        }
    }

    private void Run(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.1f)
        {
            driver.Run(0.1f);
            manager.UpdateTick(0.1f);
        }
    }

    private void Answer(AcceptedLocalClient client)
    {
        clients.Add(client);
        if (isClosed) client.Close();
        else Listen(client, _ => { });
    }
}
