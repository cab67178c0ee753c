using System.Collections;
using Game.Tests.Online;
using KX;
using Stage.Input;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Films;
using VL2.Links;
using VL2.Menu;
using VL2.Online;
using VL2.People;
using VL2.Profiles;
using VL2.UI.Popups;

namespace Game.Tests.Links;

public sealed class DeepLinkManagerTests : NewcomerTest
{
    public DeepLinkManagerTests() => ChosenServer.own = server;

    public override void Dispose()
    {
        DeepLinkManager.OnDeepLink("");
        base.Dispose();
    }

    [Fact]
    public void LinkWaitsForMainScreen()
    {
        DeepLinkManager.OnDeepLink($"{ShareLink.To(LinkTarget.Profile, server.Invite())}");
        Tick();
        Assert.False(WindowSystem.IsOpen<ProfilePopupScreen>());
        GoHome();
        Assert.True(WindowSystem.IsOpen<ProfilePopupScreen>());
    }

    /// <summary>The link also opens if the player presses Escape once too often to skip the film.</summary>
    [Fact]
    public void ALinkWaitsForTheEndOfAFilm()
    {
        GoHome();
        var film = (Film)DatabaseManager.GetFilteredFirst<MovieInfo>(movie => movie.movie is Film)!.movie!;
        WindowSystem.Show<FullscreenVideoScreen>(screen => screen.OnParametersPass(pictures, film));
        DeepLinkManager.OnDeepLink("velmora://profile/7?on=castle:4670");
        Tick();
        for (var i = 0; i < 3; i++)
        {
            driver.Key(Key.Escape);
            DeepLinkManager.instance.UpdateTick(0);
            driver.Run(0.4f);
        }
        Assert.Contains("castle:4670", driver.Dump());
    }

    /// <summary>An invited player sees the host's profile, and gets an invitation link for others.</summary>
    [Fact]
    public void AnInvitationLinkShowsTheProfileOfTheHost()
    {
        var host = server.Invite();
        server.Change(host, person => person.keys.Add(Server.People.Key.OfLink("482913650193847562")));
        GoHome();
        DeepLinkManager.OnDeepLink($"{ShareLink.To(LinkTarget.Invite, 482913650193847562)}");
        Tick();
        driver.WaitUntil(WindowSystem.IsOpen<ProfilePopupScreen>);
        WindowSystem.Show<InviteFriendsScreen>();
        driver.WaitUntil(() => driver.Dump().Contains("velmora://invite/"));
        driver.Click("Copy your link");
        Assert.Equal(LinkTarget.Invite, ShareLink.Read(Clipboard.text)!.target);
    }

    [Fact]
    public void InviteScreenShowsNewFriendAtOnce()
    {
        var friend = server.Invite();
        server.Change(friend, person => person.name = "Maren");
        GoHome();
        WindowSystem.Show<InviteFriendsScreen>();
        driver.WaitUntil(() => driver.Dump().Contains("velmora://invite/"));
        Assert.DoesNotContain("Maren", driver.Dump());
        server.Send(player.serverUserId, new Server.Social.NewcomerNews { from = friend });
        FriendsManager.Refresh(); // as when the server reports news
        driver.WaitUntil(() => driver.Dump().Contains("Maren"));
    }

    [Fact]
    public void LinkToOtherServerNeedsConfirmation()
    {
        GoHome();
        DeepLinkManager.OnDeepLink("velmora://profile/7?on=castle:4670");
        Tick();
        Assert.Contains("castle:4670", driver.Dump());
        driver.Click("Stay here");
        Tick();
        Assert.Null(ChosenServer.address);
        Assert.False(WindowSystem.IsOpen<ProfilePopupScreen>() || WindowSystem.IsOpen<ConfirmationPopupScreen>());
    }

    /// <summary>On another server the player has a different account, so the own server must never be taken for another one.</summary>
    [Theory]
    [InlineData("localhost")]
    [InlineData("127.0.0.1")]
    [InlineData("[::1]")]
    public async Task LinksRecogniseThePlayersOwnServerByAllItsAddresses(string name)
    {
        var port = (await server.Find()).Port;
        Assert.False(ShareLink.Read($"velmora://profile/7?on={name}:{port}")!.isForOtherServer);
        Assert.True(ShareLink.Read($"velmora://profile/7?on={name}:{port + 1}")!.isForOtherServer);
    }

    /// <summary>The friends may have moved to the other server.</summary>
    [Fact]
    public void ALinkCanLeadToAnotherServerWhileTheCurrentOneIsDown()
    {
        GoHome();
        OfflineManager.SetOfflineMode(true);
        DeepLinkManager.OnDeepLink("velmora://room/7?on=castle:4670");
        Tick();
        OfflineManager.SetOfflineMode(false);
        Assert.Contains("castle:4670", driver.Dump());
    }

    /// <summary>No server assigns these ids: 1 is the player in old battles, and the longest one belongs to a guest on some machine.</summary>
    [Theory]
    [InlineData("nowhere/7", "there is no such thing")]
    [InlineData("profile/0", "There is no such player here")]
    [InlineData("profile/1", "There is no such player here")]
    [InlineData("profile/1099511627783", "There is no such player here")]
    [InlineData("invite/99999", "There is no such player here")]
    public void AnInvalidLinkIsReported(string place, string answer)
    {
        DeepLinkManager.OnDeepLink($"velmora://{place}");
        GoHome();
        driver.WaitUntil(WindowSystem.IsOpen<InfoScreen>);
        Assert.Contains(answer, driver.Dump());
        driver.Key(Key.Escape);
        Tick();
        Assert.False(WindowSystem.IsOpen<InfoScreen>());
    }

    /// <summary>The old main menu stays open for a moment, and must not use up the link.</summary>
    [Fact]
    public void LinkIsKeptWhileChangingServer()
    {
        GoHome();
        Coroutines.Run(TickForever());
        DeepLinkManager.OnDeepLink("velmora://invite/7?on=castle:4670");
        driver.Run(1);
        driver.Click("Go there");
        driver.WaitUntil(() => !WindowSystem.IsOpen<MainScreen>());
        driver.Run(1);
        Assert.Equal((true, "castle"), (DeepLinkManager.isWaiting, ChosenServer.address?.Host));

        static IEnumerator TickForever()
        {
            while (true)
            {
                DeepLinkManager.instance.UpdateTick(0);
                yield return null;
            }
        }
    }

    private void GoHome()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        Tick();
    }

    private void Tick()
    {
        DeepLinkManager.instance.UpdateTick(0);
        driver.Settle();
    }
}
