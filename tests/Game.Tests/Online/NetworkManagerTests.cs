using Stage.Windows;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Online;

public sealed class NetworkManagerTests : OnlineTest<FakeServer>
{
    [Fact]
    public void TheServerCountsSlotsFromOne()
    {
        NetworkManager.SkillUnequip(heroId: 3, slotId: 2, talentIndex: 1);
        Assert.Equal("""{"i":-1,"data":{"heroId":3,"talentId":1,"slot":3,"$type":"VL2.ServerApi.UnequipHeroSkillTO"}}""", server.questions[0].text);
    }

    [Fact]
    public void TokenIsSentOnlyToHostNamedAtSignIn()
    {
        server.Answer("""{"data":{"userId":5,"token":"mine","httpHost":"http://castle:7"}}""");
        NetworkManager.AuthGuest("secret", null);
        driver.Run(1);
        NetworkManager.GetMinesData();
        Assert.Equal(("castle:7", "mine"), (server.questions[^1].host, server.questions[^1].headers["token"]));
        NetworkManager.CheckServer(null);
        Assert.DoesNotContain("token", server.questions[^1].headers.Keys);
    }

    [Fact]
    public void ExpiredTokenIsRenewedAutomatically()
    {
        NetworkManager.instance.connector.token = "old";
        server.answer = path => Task.FromResult(FakeServer.CreateResponse(path == "v/profile/auth" ? """{"data":{"token":"new"}}"""
            : server.questions[^1].headers["token"] == "new" ? """{"data":{}}""" : """{"error":{"code":96}}"""));
        List<bool> failures = [];
        NetworkManager.GetMinesData(response => failures.Add(response.WithError()));
        NetworkManager.OpenCargoAll(response => failures.Add(response.WithError()));
        driver.Run(1);
        Assert.Equal([false, false], failures);
        Assert.Single(server.questions, request => request.path == "v/profile/auth");
    }

    [Fact]
    public void OffersCanComeWithAnyAnswer()
    {
        var player = SocialUtils.player; // creates the player's profile before the first request
        server.Answer("""{"data":{},"offers":{"items":[{"id":4},{"id":5,"activated":true}]}}""");
        NetworkManager.GetMinesData();
        NetworkManager.GetMinesData();
        driver.Run(1);
        Assert.Equal(4, Assert.Single(player.offers.items).data.id);
    }

    [Fact]
    public void ThePasswordNeverLeavesTheMachine()
    {
        NetworkManager.Auth(" Somebody.Famous@castle ", "open sesame", isNewcomer: false, null);
        Assert.DoesNotContain("sesame", server.questions[0].text);
        var hash = NetworkManager.ConvertToClientPassHash("open sesame", "Somebody.Famous@castle");
        Assert.StartsWith("$m1$somebody.famous@$", hash);
        Assert.Equal(88, hash.Split('$')[^1].Length);
        Assert.Contains("$m1$somebody.famous@$", server.questions[0].text);
    }

    [Fact]
    public void HostsMissingInEntryPointAreKeptExceptStatHost()
    {
        var hosts = UsersManager.context;
        server.Answer("""{"data":{"statHost":"numbers","dataHost":"tables"}}""");
        NetworkManager.EntryPoint(null);
        driver.Run(1);
        server.Answer("""{"data":{"authHost":"gate"}}""");
        NetworkManager.EntryPoint(null);
        driver.Run(1);
        Assert.Equal(("gate", "https://tables"), (hosts.host, hosts.dataHost));
        Assert.Null(hosts.statHost); // the server doesn't collect statistics any more
    }

    [Fact]
    public void ServerIsTriedAtBothPortsStartingWithLastWorkingOne()
    {
        var answers = new List<ResponseData<CheckServerResponseTO>>();
        server.Fail(new HttpRequestException(HttpRequestError.ConnectionError));
        NetworkManager.CheckServer(answers.Add);
        Assert.Equal(["localhost"], Hosts().Distinct()); // several attempts
        server.Answer("""{"data":{}}""");
        driver.Run(1);
        Assert.Equal(["localhost", "localhost:8443"], Hosts().Distinct());
        Assert.False(Assert.Single(answers).WithError());
        NetworkManager.CheckServer(answers.Add);
        Assert.Equal("localhost:8443", Hosts()[^1]);

        string[] Hosts() => [.. server.questions.Select(request => request.host)];
    }

    [Fact]
    public void FaultsOfTheServerAreShownOnce()
    {
        server.Answer("""{"error":{"code":"INTERNAL_ERROR"}}""");
        NetworkManager.SaveHero(1);
        driver.Run(1);
        Assert.False(WindowSystem.IsOpen<InternalErrorScreen>());
        NetworkManager.TakeDaily(true);
        NetworkManager.TakeQuest(1);
        driver.Run(1);
        Assert.Single(WindowSystem.root.Children.OfType<InternalErrorScreen>());
    }
}
