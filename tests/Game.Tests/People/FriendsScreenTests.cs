using Game.Tests.Online;
using KX;
using Server.Social;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Accounts;
using VL2.Database;
using VL2.Gameplay;
using VL2.Matches;
using VL2.Menu;
using VL2.Online;
using VL2.People;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace Game.Tests.People;

public sealed class FriendsScreenTests : NewcomerTest
{
    private readonly long ann;

    public FriendsScreenTests()
    {
        ann = server.Invite();
        server.Change(ann, person =>
        {
            person.name = "Joanna";
            person.keys.Add(Server.People.Key.OfName("Joanna"));
        });
    }

    [Fact]
    public void PlayerFoundByPartOfNameCanBeInvited()
    {
        Open();
        WindowSystem.Find<FriendsScreen>()!.FindAllInChildren<InputFieldComponent>().Single().OnText("ann");
        driver.Run(1);
        driver.Click("Be friends");
        driver.Run(1);
        Assert.Contains("Invited", driver.Dump());
        Assert.True(FriendsManager.Find(ann)!.isMeToFriend);
        Open();
        driver.Find("Invited, no answer yet: 1"); // listed after all friends
        Assert.IsAssignableFrom<ButtonComponent>(driver.Find("Joanna")).OnClick(); // at noon many neighbours come first
        driver.Run(1);
        driver.Click("Cancel invite");
        driver.Run(1);
        Assert.Null(FriendsManager.Find(ann));
    }

    [Fact]
    public void FailedSearchIsNotShownAsNoResults()
    {
        Open();
        server.interrupt = _ => """{"error":{"code":2,"key":"TooManySearches"}}""";
        WindowSystem.Find<FriendsScreen>()!.FindAllInChildren<InputFieldComponent>().Single().OnText("ann");
        driver.Run(1);
        driver.Find("Too fast. Wait a moment, then search on.");
        Assert.DoesNotContain("We can't find that name here", driver.Dump());
    }

    [Fact]
    public void PendingSearchShowsThatServerIsAsked()
    {
        Open();
        server.silence = Task.Delay(Timeout.Infinite);
        WindowSystem.Find<FriendsScreen>()!.FindAllInChildren<InputFieldComponent>().Single().OnText("ann");
        driver.Run(2);
        driver.Find("Asking the server…");
    }

    [Fact]
    public void FriendRequestIsAcceptedWithOneClick()
    {
        server.Change(ann, person => person.friends.Add(new() { id = player.serverUserId, connection = FriendConnection.AtoB }));
        server.Send(player.serverUserId, new FriendRequest { from = ann });
        Open();
        driver.Click("Yes!");
        driver.Run(1);
        Assert.True(FriendsManager.Find(ann)!.isFriend);
        Assert.Contains("Not here", driver.Dump());
    }

    /// <summary>On a server in a home network all players see each other, even before they are friends.</summary>
    [Fact]
    public void PlayersInSameNetworkAreListedBeforeTheyAreFriends()
    {
        var home = new FriendListTO { list = [new() { userId = ann, name = "Joanna", state = (byte)OnlineState.Online }] };
        server.interrupt = path => path == Calls.Friends.GetAll.path ? JSON.Serialize(new ResponseData<FriendListTO> { data = home }) : null;
        Open();
        driver.Find("Be friends");
        Assert.DoesNotContain("no answer yet", driver.Dump());
    }

    /// <summary>Otherwise pressing the next "Yes!" would start a battle with somebody else.</summary>
    [Fact]
    public void AnsweredFriendRequestDoesntMoveOtherRows()
    {
        long[] asking = [ann, server.Invite("second"), server.Invite("third")];
        foreach (var id in asking)
        {
            server.Change(id, person => person.friends.Add(new() { id = player.serverUserId, connection = FriendConnection.AtoB }));
            server.Send(player.serverUserId, new FriendRequest { from = id });
        }
        Open();
        var answers = WindowSystem.Current!.FindAllInChildren<ButtonComponent>().Where(button => button.label.text == "Yes!")
            .Select((yes, index) => index == 0 ? yes.parent!.Children.OfType<ButtonComponent>().Last() : yes) // the first is declined
            .Select(button => button.placeOnStage.center).ToArray();
        foreach (var position in answers)
        {
            driver.ClickAt(position);
            driver.Run(0.2f);
            driver.ClickAt(position); // some players double-click everything
            driver.Run(1);
        }
        Assert.IsType<FriendsScreen>(WindowSystem.Current);
        Assert.Equal(2, asking.Count(id => FriendsManager.Find(id) is { isFriend: true }));
        Assert.Single(asking, id => FriendsManager.Find(id) == null);
    }

    /// <summary>On a slow connection the first press seems to have no effect, and a second one would cancel the request.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASecondPressDoesntCancelAFriendRequest(bool byKey)
    {
        Open();
        WindowSystem.Find<FriendsScreen>()!.FindAllInChildren<InputFieldComponent>().Single().OnText("ann");
        driver.Run(1);
        var button = driver.Find("Be friends");
        var position = button.placeOnStage.center;
        if (byKey) WindowInput.Select(button);
        var answer = new TaskCompletionSource();
        server.silence = answer.Task;
        Press();
        driver.Run(0.5f);
        Press();
        driver.Run(0.5f);
        answer.SetResult();
        driver.WaitUntil(() => FriendsManager.Find(ann) != null);
        Press();
        driver.Run(1);
        Assert.True(FriendsManager.Find(ann)!.isMeToFriend);

        void Press()
        {
            if (byKey) driver.Key(Key.Enter);
            else driver.ClickAt(position);
        }
    }

    /// <summary>Otherwise a press that has already begun would hit another person.</summary>
    [Fact]
    public void NewPlayersDontMoveRowsOfFriendsList()
    {
        List<FriendListTO.FriendItem> here = [new() { userId = ann, name = "Joanna", state = (byte)OnlineState.Online }];
        server.interrupt = path => path != Calls.Friends.GetAll.path ? null
            : JSON.Serialize(new ResponseData<FriendListTO> { data = new() { list = [.. here] } });
        Open();
        var bounds = driver.Find("Joanna").placeOnStage;
        for (var id = 1001; id < 1007; id++)
        {
            here.Add(new() { userId = id, name = "Ludmila", state = (byte)OnlineState.Online });
            FriendsManager.Refresh();
            driver.Run(1);
            Assert.Equal(bounds, driver.Find("Joanna").placeOnStage);
        }
        Assert.Equal(6, driver.Dump().Split("text \"Ludmila\"").Length - 1);
    }

    /// <summary>
    /// Computer players have their own names, cards and behaviour. Their special rule for all players is explained before the battle.
    /// </summary>
    [Fact]
    public void BattleAgainstBotFriendUsesItsHeroCardsAndRules()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        var botFriend = FriendsManager.GetBots().First(bot => bot.info.aiComplexityInfo != null);
        HomeScreen.current!.PlayWith(botFriend.serverUserId);
        driver.WaitUntil(() => WindowSystem.Find<GameplayScreen>() != null);
        var battle = WindowSystem.Find<GameplayScreen>()!.gameplay.battle;
        var player = Assert.Single(battle.setup.matchingResult.connectedPlayers, player => player.isBot).user;
        Assert.Same(botFriend.info.aiComplexityInfo, Assert.Single(battle.players.players, player => player.isBot).aiComplexityInfo);
        Assert.Equal((botFriend.userName, botFriend.heroClientId), (player.name, player.hero.clientId));
        Assert.Equal(botFriend.info.skills.Select(skill => skill.header!.clientId), player.hero.skills!.Select(skill => skill.clientId));
        driver.Run(1);
        Assert.Equal(0, battle.tick);
        Assert.All(botFriend.info.playerCustomRules, rule => Assert.Contains(rule.Describe(), driver.Dump()));
    }

    /// <summary>Players in higher leagues get additional rules there, which are also explained before the battle.</summary>
    [Fact]
    public void BotFriendRuleForLeagueIsShownBeforeBattle()
    {
        const int League = 5;
        server.Change(player.serverUserId, person => person.season.bestRating = server.economy.ratings.leagues[League]);
        FinishedMatches.RefreshProfile();
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.WaitUntil(() => player.leagueIndex == League);
        var botFriend = FriendsManager.GetBots().First(bot => bot.info.GetCustomRuleByLeague(League) != null);
        HomeScreen.current!.PlayWith(botFriend.serverUserId);
        driver.WaitUntil(() => WindowSystem.Find<GameplayScreen>() != null);
        driver.Run(1);
        Assert.Contains(botFriend.info.GetCustomRuleByLeague(League)!.Describe(), driver.Dump());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void BattleAgainstBotFriendReturnsToFriendsScreen(bool isFoughtOut)
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        Open();
        HomeScreen.current!.PlayWith(FriendsManager.GetBots().First().serverUserId);
        driver.WaitUntil(() => WindowSystem.Find<GameplayScreen>()?.gameplay.battle.status == Battle.Status.Started);
        driver.Settle();
        if (isFoughtOut)
        {
            WindowSystem.Find<GameplayScreen>()!.gameplay.actor!.Surrender();
            driver.WaitUntil(() => WindowSystem.Current is CompletedMatchScreen { state: WindowState.Shown });
        }
        else
        {
            driver.Key(Key.Escape);
            driver.Settle();
            driver.Click("To your friends");
        }
        driver.Settle();
        driver.Click("To your friends");
        driver.Settle();
        Assert.IsType<FriendsScreen>(WindowSystem.Current);
    }

    /// <summary>A neighbour's page opens from their name or portrait anywhere.</summary>
    [Fact]
    public void BotFriendPageOpensFromFriendsList()
    {
        var botFriend = FriendsManager.GetBots().First(bot => bot.info.comes < bot.info.goes && bot.info.goes < 24);
        Open();
        driver.Click(WindowSystem.Current!.FindAllInChildren<ButtonComponent>().First(button => button.isActiveInTree
            && (button.label.text.StartsWith(botFriend.userName, StringComparison.Ordinal)
                || (button.parent as WindowObject)?.FindAllInChildren<PremiumUsernameComponent>()
                    .Any(name => name.text == botFriend.userName) == true)));
        driver.Run(1);
        Assert.IsType<BotFriendScreen>(WindowSystem.Current);
        var card = Localization.Get(botFriend.info.skills[0].header!.skill!.skillDescription!.GetTitle());
        foreach (var shown in new[] { botFriend.userName, card, $"from {botFriend.info.comes}:00 to {botFriend.info.goes}:00" })
            Assert.Contains(shown, driver.Dump());
    }

    /// <summary>Other trophies arrive with the next battle, but this one has to be claimed.</summary>
    [Fact]
    public void TrophyForInvitedFriendIsClaimedOnInviteScreen()
    {
        server.Change(player.serverUserId, person => person.brought.Add(new() { id = ann, stays = true }));
        WindowSystem.Show<InviteFriendsScreen>();
        driver.Run(1);
        driver.Click("Take it!");
        driver.Run(3);
        server.Change(player.serverUserId, person => Assert.Contains(person.trophies, trophy => trophy.id == 21));
    }

    [Fact]
    public void HostForFriendsShowsAddressWhileServerIsOpen()
    {
        ChosenServer.own = server;
        Open();
        Assert.DoesNotContain("they write", driver.Dump());
        var row = WindowSystem.Current!.FindInChildren<HostForFriendsComponent>()!.placeOnStage;
        driver.ClickAt(row.center - new Vector2(20, 0)); // beside the words, which doesn't count
        Assert.False(server.isOpen);
        driver.Click("Friends in the network can play here");
        driver.Settle();
        Assert.True(server.isOpen);
        Assert.Contains("they write", driver.Dump());
        server.isOpen = false; // closed by another copy of the game
        driver.Settle();
        Assert.DoesNotContain("they write", driver.Dump());
    }

    [Fact]
    public void WhoCopiesTheirInvitationCanLetFriendsInAtOnce()
    {
        ChosenServer.own = server;
        WindowSystem.Show<InviteFriendsScreen>();
        driver.Run(1);
        driver.Click("Copy your link");
        driver.Settle();
        driver.Click("Let them in");
        Assert.True(server.isOpen);
    }

    private void Open()
    {
        WindowSystem.Show<FriendsScreen>();
        driver.Run(1);
    }
}
