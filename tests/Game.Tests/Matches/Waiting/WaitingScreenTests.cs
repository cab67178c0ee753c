using Game.Tests.Online;
using KX;
using KX.Content;
using KX.Engine;
using Stage.Input;
using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Menu;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;

namespace Game.Tests.Matches.Waiting;

/// <summary>Tests for the way from "Play" to a match, or back.</summary>
public sealed class WaitingScreenTests : NewcomerTest
{
    private const long Ludmila = 1234567, Room = 482913650;

    private readonly List<AcceptedLocalClient> clients = [];
    private readonly List<string> received = [];

    public WaitingScreenTests()
    {
        accept = Answer;
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
    }

    [Fact]
    public void BattleStartsAutomaticallyIfNobodyElseSearches()
    {
        accept = server.Accept;
        Play();
        driver.WaitUntil(() => WindowSystem.Find<GameplayScreen>()?.gameplay.battle is { status: Battle.Status.Started, tick: > 0 });
        driver.Settle();
        Assert.False(WindowSystem.IsOpen<WaitingScreen>());
    }

    [Fact]
    public void SearchCanBeCancelledAndIsReported()
    {
        using var log = new CapturedLog();
        OpenFromStart(FeatureId.HeroLeagues); // what is at stake for the rating is shown only with this feature
        SocialUtils.player.GetHeroItem()!.heroInventory.SetData(new() { items = [new(10010, 0, 0), new(10112, 1, 2)] });
        Play();
        driver.Run(3);
        Assert.Contains("Looking for others", driver.Dump());
        Assert.Contains("join in 18\u00a0s", driver.Dump());
        Assert.Contains("Victory: +12, defeat: 0", driver.Dump());
        driver.Key(Key.Escape);
        driver.Run(3);
        Assert.IsType<MainScreen>(Assert.Single(WindowSystem.Windows));
        Assert.Single(clients);
        var told = Assert.Single(log.texts, text => text.StartsWith("[Analytics] battle_search"));
        Assert.StartsWith("[Analytics] battle_search result=stop type=mp slots_inventory=|10010|10112| ", told);
    }

    [Fact]
    public void WaitingScreenShowsBattleType()
    {
        OnlinePlay.Search(pictures, MatchRequests.PrepareMatching(BattleType.FFA1x1x1x1));
        driver.Run(3);
        Assert.Contains("Four at once", driver.Dump());
    }

    [Theory]
    [InlineData("en")]
    [InlineData("ru")]
    public void PanelKeepsItsSizeWhenTipsChange(string language)
    {
        Localization.SetLanguage(language);
        Play();
        driver.Run(1);
        var panel = WindowSystem.Find<WaitingScreen>()!.Get<PanelComponent>()!;
        var tip = panel.Children.OfType<TextComponent>().Single();
        var seen = new Dictionary<string, Rect>();
        for (var i = 0; i < 20; i++, driver.Run(7)) seen[tip.text] = panel.placeOnStage;
        Assert.True(seen.Count > 5);
        Assert.Single(seen.Values.Distinct());
    }

    [Fact]
    public void ApplesCanBeHitWhileWaiting()
    {
        GlobalRandom.Seed(1);
        var hits = 0;
        Sound.Played += Count;
        Play();
        driver.Run(1);
        driver.Press(new(300, 360));
        driver.Run(15);
        Sound.Played -= Count;
        Assert.InRange(hits, 1, 15);

        void Count(SoundId sound, SoundPlace soundPlace) => hits += sound == "flight/pop" ? 1 : 0;
    }

    [Theory]
    [InlineData("""{"error":{"code":"NEED_CLIENT_UPGRADE","key":"OtherRules"}}""", "different rules")]
    [InlineData("""{"error":{"code":"BANNED"}}""", "The gate is closed to you")]
    [InlineData("""{"error":{"code":"TIMEOUT"}}""", "No answer at the gate")]
    public void RefusedSearchIsExplainedOnce(string answer, string told)
    {
        server.interrupt = path => path == "v/game/choose" ? answer : null;
        Play();
        driver.Run(2);
        Assert.Contains(told, driver.Dump());
        Assert.False(WindowSystem.IsOpen<WaitingScreen>());
        driver.Key(Key.Escape);
        driver.Run(2);
        Assert.IsType<MainScreen>(Assert.Single(WindowSystem.Windows));
    }

    [Fact]
    public void LeavingFoundMatchesRepeatedlyDelaysNextSearch()
    {
        for (var times = 1; times <= 3; times++)
        {
            Meet();
            driver.Key(Key.Escape);
            driver.Settle();
            Assert.Equal(times == 3, driver.Dump().Contains("You can look for new ones in 2:00"));
        }
        driver.Key(Key.Escape);
        driver.Settle();
        Assert.Contains("button \"Again in 2:00\"", driver.Dump());
    }

    [Fact]
    public void ClosingGameCountsAsLeavingFoundMatch()
    {
        MultiplayerBreak.Record();
        MultiplayerBreak.Record();
        Meet();
        WindowSystem.HideAll(atOnce: true); // as at the end of the program
        Assert.NotEqual(0, MultiplayerBreak.secondsLeft);
    }

    /// <summary>A game that is killed can't record anything any more.</summary>
    [Theory]
    [InlineData("the player goes offline", true)]
    [InlineData("the others leave", false)]
    [InlineData("the server restarts", false)]
    [InlineData(IMatchConnection.OtherCertificate, false)] // it has restarted, too
    [InlineData(IMatchConnection.NoWelcome, false)]
    [InlineData("the match begins", false)]
    public void KillingTheGameOrGoingOfflineCountsAsLeaving(string end, bool hasLeft)
    {
        MultiplayerBreak.Record();
        MultiplayerBreak.Record();
        var match = Meet();
        Assert.NotEqual(0, MultiplayerBreak.secondsLeft);
        if (end == "the match begins")
        {
            clients[^1].Send(new(MessageName.onReady, JSON.Serialize(match)));
            clients[^1].Send(new(MessageName.onProgressReady, JSON.Serialize(new LoadedTO())));
            driver.WaitUntil(WindowSystem.IsOpen<GameplayScreen>);
        }
        else if (end == "the others leave") clients[^1].Send(new(MessageName.onUpdate, JSON.Serialize(new Matching.Result())));
        else clients[^1].Close();
        driver.Run(0.5f);
        if (end == "the server restarts") clients[^1].Send(new(MessageName.Disconnected)); // it doesn't know the player's old ticket
        else if (end.StartsWith("the server")) clients[^1].Send(new(MessageName.onDisconnect, end));
        driver.Run(0.5f);
        Assert.Equal(hasLeft, MultiplayerBreak.secondsLeft > 0);
    }

    /// <summary>If the server's machine is switched off, the game only notices that nobody answers, as when the player is offline.</summary>
    [Theory]
    [InlineData("it runs on", true)]
    [InlineData("it restarts", false)]
    [InlineData("another server takes its place", false)]
    public void UnreachableServerCountsPlayersAsLeavingOnlyIfItRunsOn(string end, bool hasLeft)
    {
        MultiplayerBreak.Record();
        MultiplayerBreak.Record();
        Meet();
        for (var losses = 0; losses < 2; losses++)
        {
            clients[^1].Close();
            driver.Run(0.5f);
        }
        Assert.NotEqual(0, MultiplayerBreak.secondsLeft);
        if (end == "it restarts") server.RevokeTicket(SocialUtils.player.serverUserId);
        var other = JSON.Serialize(new ResponseData<ChooseGameServerResponseTO>(new() { host = "there", ticket = new('0', 32) }));
        if (end == "another server takes its place") server.interrupt = path => path == Calls.Matches.FindMatchServer.path ? other : null;
        for (var attempts = clients.Count; clients.Count == attempts; driver.Run(0.5f)) MatchConnectionManager.instance.UpdateTick(0);
        clients[^1].Send(new(MessageName.Connected));
        MatchConnectionManager.instance.UpdateTick(0);
        Assert.Equal(hasLeft, MultiplayerBreak.secondsLeft > 0);
    }

    /// <summary>The game was killed during a match, and the others wait for the player.</summary>
    [Fact]
    public void AfterACrashTheGameOffersToRejoinTheMatch()
    {
        var manager = MatchConnectionManager.instance;
        manager.server.Connect(new("here", 0, "ticket"));
        clients[0].Send(new(MessageName.onMatchGoesOn, JSON.Serialize(new OngoingMatchTO { timeToReturn = 40_000 })));
        manager.UpdateTick(0);
        RejoinMatchManager.instance.UpdateTick(0);
        driver.Run(Theme.showTime + 0.1f);
        driver.ClickAt(WindowSystem.Current!.FindAllInChildren<ButtonComponent>().First().placeOnStage.center); // this press was meant for the menu
        driver.Settle();
        Assert.Contains("Your battle goes on!", driver.Dump());
        driver.Key(Key.Escape); // this is no answer, and neither is a press beside the question
        driver.ClickAt(new(2, 2));
        driver.Settle();
        Assert.IsType<RejoinMatchScreen>(WindowSystem.Current);
        WindowSystem.Current.Hide(); // as when a link opens another page
        driver.Settle();
        RejoinMatchManager.instance.UpdateTick(0);
        Assert.IsType<MainScreen>(WindowSystem.Current);
        RoomsScreen.Open(pictures);
        driver.Settle();
        Assert.IsType<RejoinMatchScreen>(WindowSystem.Current);
        WindowSystem.Current.Hide();
        driver.Settle();
        Play();
        driver.Settle();
        Assert.DoesNotContain(MessageName.Leave, received);
        driver.Click("Give up");
        driver.Run(2);
        Assert.Equal([MessageName.Leave, MessageName.Match], received.Where(name => name is MessageName.Leave or MessageName.Match));
        Assert.Contains("Looking for others", driver.Dump());
    }

    /// <summary>The server lets the player back into their match, but sends nothing more about it.</summary>
    [Fact]
    public void AFailedReturnToAMatchCanBeCancelled()
    {
        var match = new Matching.Result { mapId = 1, connectedPlayers = [Seat(SocialUtils.player.serverUserId, 0), Seat(Ludmila, 1)] };
        var ongoing = new MatchConnectionManager.OngoingMatch(match, new("here", 0, "ticket"), double.MaxValue);
        WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, ongoing));
        driver.Run(3);
        driver.Key(Key.Escape);
        driver.Run(8);
        Assert.IsType<WaitingScreen>(WindowSystem.Current); // a press too early doesn't cancel
        driver.Key(Key.Escape);
        driver.Settle();
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    /// <summary>The server was part of the game that was killed, or has ended the match since then.</summary>
    [Theory]
    [InlineData(null, "Nobody has won, and nobody has lost")]
    [InlineData("http://castle", "If the others have played on")]
    public void ThePlayerIsToldIfTheInterruptedMatchIsGone(string? address, string news)
    {
        accept = server.Accept;
        Play();
        driver.WaitUntil(() => WindowSystem.Find<GameplayScreen>()?.gameplay.battle is { status: Battle.Status.Started, tick: > 0 });
        RejoinMatchManager.instance.UpdateTick(0);
        RejoinMatchManager.instance.Destroy(); // as if the game was killed: only what was saved so far remains
        WindowSystem.HideAll(atOnce: true);
        ChosenServer.address = address == null ? null : new(address);
        RejoinMatchManager.instance.UpdateTick(0);
        PopupQueue.Add(PopupQueue.Urgency.Credit, () => WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Info, "Common|Ok")));
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        Assert.IsType<MainScreen>(WindowSystem.Current); // all other windows wait for the answer about the match
        for (var second = 0; second < 4; second++)
        {
            MatchConnectionManager.instance.UpdateTick(0);
            RejoinMatchManager.instance.UpdateTick(1);
            driver.Settle();
        }
        Assert.Contains(news, driver.Dump());
        Assert.False(PlayerPrefs.GetBool("LocalProfile.PlaysMatch", false)); // it isn't announced twice
    }

    [Fact]
    public void SearchWithFriendStartsWhenBothAreReady()
    {
        Matching.Parameters? parameters = null;
        MeetLudmila();
        clients[0].onMessage = message
            => parameters = message.func == MessageName.Match ? JSON.Deserialize<Matching.Parameters>(message.msg) : parameters;
        SendRoom(areReady: true);
        driver.Run(2);
        Assert.Equal(((int)BattleType.Unranked2x2, ChatRoomName.OfPair(Ludmila, SocialUtils.player.serverUserId)),
            (parameters?.matcher, parameters?.group));
    }

    [Fact]
    public void LostConnectionEndsWaitingForFriend()
    {
        MeetLudmila();
        clients[0].Close();
        MatchConnectionManager.instance.UpdateTick(0);
        driver.Run(1);
        Assert.IsType<InfoScreen>(WindowSystem.Current);
        Assert.Contains("Who fights at your side?", driver.Dump());
    }

    /// <summary>Without a connection, "Play" offers the way home from a friend's server, and a battle against the computer at home.</summary>
    [Theory]
    [InlineData(true, "To my place")]
    [InlineData(false, "Free play")]
    public void PlayWorksWithoutAConnection(bool isAtFriends, string way)
    {
        if (isAtFriends) ChosenServer.address = new("http://castle:4670");
        OfflineManager.SetOfflineMode(true);
        driver.Run(1);
        Play();
        driver.Settle();
        Assert.IsType<ConfirmationPopupScreen>(WindowSystem.Current);
        Assert.Contains($"button \"{way}\"", driver.Dump());
    }

    [Fact]
    public void LosingForeignServerInRoomListOffersReturnHome()
    {
        ChosenServer.address = new("http://castle:4670");
        RoomsScreen.Open(pictures);
        driver.Settle();
        OfflineManager.SetOfflineMode(true);
        driver.Settle();
        Assert.False(WindowSystem.IsOpen<RoomsScreen>());
        Assert.Contains("To my place", driver.Dump());
    }

    /// <summary>Going home would separate the players from their friends.</summary>
    [Fact]
    public void OfferToReturnHomeClosesWhenServerIsBack()
    {
        ChosenServer.address = new("http://castle:4670");
        OfflineManager.SetOfflineMode(true);
        driver.Run(1);
        Play();
        driver.Settle();
        Assert.Contains("To my place", driver.Dump());
        OfflineManager.SetOfflineMode(false);
        driver.Settle();
        Assert.DoesNotContain("To my place", driver.Dump());
    }

    private void MeetLudmila()
    {
        MatchConnectionManager.instance.server.Connect(new("127.0.0.1", 0, "ticket"));
        clients[0].Send(new(MessageName.Connected));
        MatchConnectionManager.instance.UpdateTick(0);
        var friends = new FriendListTO { list = [new() { userId = Ludmila, name = "Ludmila", connectionType = (byte)FriendConnection.Both }] };
        server.interrupt = path => path == "v/friend/getAll" ? JSON.Serialize(new ResponseData<FriendListTO> { data = friends }) : null;
        FriendsManager.Refresh();
        driver.Run(1);
        WindowSystem.Show<Match2x2PopupScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        driver.Click("A friend");
        driver.Settle();
        driver.Click("Ludmila");
        driver.Settle();
        var joined = new Matching.CustomJoined { roomId = $"{Room}", userId = SocialUtils.player.serverUserId };
        clients[0].Send(new(MessageName.onCustomJoin, JSON.Serialize(joined)));
        SendRoom(areReady: false);
        driver.Settle();
        Assert.Contains("button \"Ready!\"", driver.Dump());
    }

    private void SendRoom(bool areReady)
    {
        Matching.PlayerConnectionInfo[] people = [Seat(SocialUtils.player.serverUserId, 0), Seat(Ludmila, 1)];
        foreach (var person in people) person.custom = new() { isReady = areReady };
        var state = new Matching.Result
        {
            roomId = Room, matcher = (int)BattleType.Unranked2x2, room = new(), connectedPlayers = people,
        };
        clients[0].Send(new(MessageName.onUpdate, JSON.Serialize(state)));
        MatchConnectionManager.instance.UpdateTick(0);
    }

    private Matching.Result Meet()
    {
        Play();
        driver.Run(1);
        var me = SocialUtils.player.serverUserId;
        var match = new Matching.Result { mapId = 1, connectedPlayers = [Seat(me, 0), Seat(1234567, 1)] };
        clients[^1].Send(new(MessageName.onUpdate, JSON.Serialize(match)));
        clients[^1].Send(new(MessageName.onReadyToCountdown));
        driver.Run(0.5f);
        Assert.Contains("There they are!", driver.Dump());
        return match;
    }

    private static Matching.PlayerConnectionInfo Seat(long user, int place)
    {
        var seat = FreePlayMaps.all.First(map => map.mapId == 1).players![place];
        return new() { user = new() { id = user, hero = new() { clientId = 1 } }, info = new() { color = seat.player!.color, team = seat.team } };
    }

    private void Answer(AcceptedLocalClient client)
    {
        clients.Add(client);
        Listen(client, message => received.Add(message.func));
    }

    private void Play() => driver.Click(WindowSystem.Current!.Get<MpRatingBattleButtonComponent>()!);
}
