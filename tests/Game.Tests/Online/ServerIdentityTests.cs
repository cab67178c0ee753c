using System.Text;
using Game.Tests.Accounts;
using KX;
using Server.People;
using Stage.Windows;
using VL2.Managers;
using VL2.Online;
using VL2.ServerApi;
using VL2.User;

namespace Game.Tests.Online;

/// <summary>Tests whether the game recognises a server at a new address, and isn't deceived by another one.</summary>
public sealed class ServerIdentityTests : StartTest
{
    private const string First = "http://castle:4670", Next = "http://tower:4670", Other = "http://mill:4670", Evil = "http://evil:4670";
    private const string OtherMachine = "0123456789abcdef0123456789abcdef";

    public ServerIdentityTests() => server.sureWays = [First, Next];

    /// <summary>All addresses lead to the same server. At the evil one somebody in between forwards everything, with changes.</summary>
    [Theory]
    [InlineData(First, First, true)]
    [InlineData(First, Next, true)]
    [InlineData(First, Next, true, Age.OldAccount)]
    [InlineData(First, Next, false, Age.OldServer)] // an old server can't prove its identity
    [InlineData(First, Evil, false)]
    [InlineData(Evil, Next, false)] // otherwise somebody else could get access to what the player wins there
    public void OnlySameServerIsRecognisedAtNewAddress(string first, string next, bool isSame, Age age = Age.New)
    {
        HttpSender.Use(new Liar(server));
        GoTo(first);
        var (id, secret) = (profile.serverUserId, DeviceSecret.Get(new(first)));
        GoTo(Other);
        if (age == Age.OldAccount) server.Change(id, person => person.ways = null);
        if (age == Age.OldServer) Refuse(ErrorCode.NOT_IMPLEMENTED);
        server.received.Clear();
        GoTo(next);
        Assert.Equal(isSame, profile.serverUserId == id);
        Assert.Equal(isSame, server.received.Any(text => text.Contains(secret)));
        GoTo(first);
        Assert.Equal(id, profile.serverUserId);
    }

    /// <summary>If the game continued without an answer, the player would have a new account on that server from then on.</summary>
    [Fact]
    public void UnansweredIdentityCheckCreatesNoNewAccount()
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

    /// <summary>The last server may be unreachable because it has moved.</summary>
    [Fact]
    public void AMovedServerIsRecognisedAfterPlayingAtHome()
    {
        GoTo(First);
        var id = profile.serverUserId;
        server.isGone = true;
        GameManager.FullRestart();
        driver.WaitUntil(() => driver.Dump().Contains("To my place"));
        server.isGone = false;
        driver.Click("To my place");
        WaitForMenu();
        Assert.NotEqual(id, profile.serverUserId);
        GoTo(Next);
        Assert.Equal(id, profile.serverUserId);
    }

    [Fact]
    public void FormerServersAreOfferedAtTheirLatestAddress()
    {
        GoTo(Other);
        GoTo(First);
        GoTo(Next);
        GoTo("http://inn");
        WindowSystem.Show<SettingsScreen>();
        driver.Settle();
        driver.Click("inn");
        driver.Settle();
        Assert.DoesNotContain("button \"castle:4670\"", driver.Dump());
        driver.Find("tower:4670");
        driver.Click("mill:4670");
        driver.WaitUntil(() => !WindowSystem.IsOpen<SettingsScreen>());
        WaitForMenu();
        Assert.Equal(new(Other), ChosenServer.address);
    }

    /// <summary>The machines of an account switch to the new address one after the other.</summary>
    [Fact]
    public void BothMachinesOfOldAccountAreRecognisedAtNewAddress()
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

    /// <summary>Otherwise the victories would be sent to the other server, and never to the one where they were won.</summary>
    [Fact]
    public void VictoriesAreSentOnlyToTheServerWhereTheyWereWon()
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
            profile.binData.campaign.MigrateOldKeys();
            return profile.binData.campaign.GetItemsForSync();
        }
    }

    /// <summary>A server can demand a new sign-in at any moment, also when the player has just chosen to go home.</summary>
    [Fact]
    public void ASecretForOneServerIsNotSentToAnother()
    {
        GoTo(First);
        ChosenServer.address = null;
        server.interrupt = _ => $$$"""{"error":{"code":{{{(int)ErrorCode.NOT_AUTHORIZED}}}}}""";
        NetworkManager.GetMinesData();
        driver.Run(1);
        Assert.DoesNotContain(server.received, text => text.Contains(DeviceSecret.Get(null)));
    }

    private void GoTo(string address)
    {
        ChosenServer.address = new(address);
        if (profile.serverUserId == 0) Start();
        else Restart();
        WaitForMenu();
    }

    private void Refuse(ErrorCode code)
        => server.interrupt = path => path == Calls.SignIn.ProveAccount.path ? $$$"""{"error":{"code":{{{(int)code}}}}}""" : null;

    /// <summary>Accounts and servers can be older than the proof of a server's identity.</summary>
    public enum Age { New, OldAccount, OldServer }

    /// <summary>Has an address of its own, but passes requests on as if they were for the old server's address.</summary>
    private sealed class Liar(InProcessServer server) : DelegatingHandler(server)
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken end)
        {
            var text = await request.Content!.ReadAsStringAsync(end);
            request.Content = new StringContent(text.Replace(Evil, First), Encoding.UTF8, "application/json");
            return await base.SendAsync(request, end);
        }
    }
}
