using System.Text;
using Game.Tests.Accounts;
using KX;
using Server.People;
using VL2.Managers;
using VL2.Online;
using VL2.ServerApi;

namespace Game.Tests.Online;

/// <summary>Where a player comes to whom they already know, and where somebody only says so.</summary>
public sealed class ServerIdentityTests : StartTest
{
    private const string First = "http://castle:4670", Next = "http://tower:4670", Other = "http://mill:4670", Evil = "http://evil:4670";
    private const string OtherMachine = "0123456789abcdef0123456789abcdef";

    public ServerIdentityTests() => server.sureWays = [First, Next];

    /// <summary>All addresses lead to the same server. At the evil one somebody in between passes all on, and changes what they like.</summary>
    [Theory]
    [InlineData(First, First, true)]
    [InlineData(First, Next, true)]
    [InlineData(First, Next, true, Age.OldAccount)]
    [InlineData(First, Next, false, Age.OldServer)] // it can't prove anything
    [InlineData(First, Evil, false)]
    [InlineData(Evil, Next, false)] // or somebody else could open what the player wins there
    public void OnlyTheSameServerIsKnownAgainAtANewAddress(string first, string next, bool isSame, Age age = Age.New)
    {
        HttpSender.Use(new Liar(server));
        GoTo(first);
        var (id, secret) = (profile.serverUserId, DeviceSecret.Get(new(first)));
        GoTo(Other);
        if (age == Age.OldAccount) server.Change(id, person => person.ways = null);
        if (age == Age.OldServer) Refuse(ErrorCode.NOT_IMPLEMENTED);
        server.heard.Clear();
        GoTo(next);
        Assert.Equal(isSame, profile.serverUserId == id);
        Assert.Equal(isSame, server.heard.Any(text => text.Contains(secret)));
        GoTo(first);
        Assert.Equal(id, profile.serverUserId);
    }

    /// <summary>Whoever went on without an answer would be a stranger at that server from then on.</summary>
    [Fact]
    public void WhoIsntAnsweredWaitsUntilTheyAreKnown()
    {
        GoTo(First);
        var id = profile.serverUserId;
        Refuse(ErrorCode.MAINTENANCE);
        ChosenServer.address = new(Next);
        GameManager.FullRestart();
        driver.WaitUntil(() => driver.Dump().Contains("Try again"));
        server.interrupt = _ => null;
        driver.Click("Try again");
        WaitForMenu();
        Assert.Equal(id, profile.serverUserId);
    }

    /// <summary>The last server may be gone because it has moved.</summary>
    [Fact]
    public void WhoPlaysAtHomeMeanwhileIsKnownAgain()
    {
        GoTo(First);
        var id = profile.serverUserId;
        server.isGone = true;
        GameManager.FullRestart();
        driver.WaitUntil(() => driver.Dump().Contains("Play at my place"));
        server.isGone = false;
        driver.Click("Play at my place");
        WaitForMenu();
        Assert.NotEqual(id, profile.serverUserId);
        GoTo(Next);
        Assert.Equal(id, profile.serverUserId);
    }

    /// <summary>The machines of an account come to the new address one after the other.</summary>
    [Fact]
    public void BothMachinesOfAnOldAccountAreKnownAgain()
    {
        GoTo(First);
        var id = profile.serverUserId;
        server.Change(id, person =>
        {
            person.ways = null;
            person.keys.Add(Key.OfGuest(OtherMachine));
        });
        server.Enter(OtherMachine, Next);
        GoTo(Next);
        Assert.Equal(id, profile.serverUserId);
    }

    /// <summary>The other server would otherwise hear of these victories, and the one where they were won never would.</summary>
    [Fact]
    public void VictoriesWaitForTheServerWhereTheyWereWonWhateverAnotherCallsThePlayer()
    {
        GoTo(First);
        PlayerPrefs.SetString($"Campaign.Waiting.{profile.serverUserId}", JSON.Serialize(new CampaignGameTO[] { new() { game = 1, id = 5 } }));
        ChosenServer.address = new(Evil);
        Assert.Empty(FindWaiting(Evil));
        Assert.Equal(5, Assert.Single(FindWaiting(First)).id);
        Assert.Empty(FindWaiting(Evil));

        static CampaignGameTO[] FindWaiting(string server)
        {
            UsersManager.LoadContext(new(server));
            profile.binData.campaign.TakeOverOld();
            return profile.binData.campaign.GetItemsForSync();
        }
    }

    /// <summary>A server can ask who is there at any moment, also when the player has just chosen to go home.</summary>
    [Fact]
    public void AServerThatThePlayerLeavesDoesntHearWhatOpensTheNext()
    {
        GoTo(First);
        ChosenServer.address = null;
        server.interrupt = _ => $$$"""{"error":{"code":{{{(int)ErrorCode.NOT_AUTHORIZED}}}}}""";
        NetworkManager.GetMinesData();
        driver.Run(1);
        Assert.DoesNotContain(server.heard, text => text.Contains(DeviceSecret.Get(null)));
    }

    private void GoTo(string address)
    {
        ChosenServer.address = new(address);
        if (profile.serverUserId == 0) Start();
        else Restart();
        WaitForMenu();
    }

    private void Refuse(ErrorCode code)
        => server.interrupt = path => path == Calls.SignIn.Prove.path ? $$$"""{"error":{"code":{{{(int)code}}}}}""" : null;

    /// <summary>Accounts and servers can be older than the proof of who a server is.</summary>
    public enum Age { New, OldAccount, OldServer }

    /// <summary>Says at its own address that it asks for the old server's.</summary>
    private sealed class Liar(OwnGameServer server) : DelegatingHandler(server)
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken end)
        {
            var text = await request.Content!.ReadAsStringAsync(end);
            request.Content = new StringContent(text.Replace(Evil, First), Encoding.UTF8, "application/json");
            return await base.SendAsync(request, end);
        }
    }
}
