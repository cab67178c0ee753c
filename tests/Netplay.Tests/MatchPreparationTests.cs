/*
 * Takes a client from the search for a match to the start of its battle, with a scripted server
 * whose messages and clock the tests control. The constructor begins a search and reports a
 * connection. Reach then sends the messages that lead to a wanted state, Run lets time pass for
 * both sides, and Count looks at what the client has sent. Tests of rejoining, private matches and
 * further searches create another preparation on the same server and update it themselves. A
 * message is followed by an update before its result is checked.
 */
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.MatchPreparation;

namespace Netplay.Tests;

/// <summary>
/// The test framework creates a new instance for each case, so server, match and recorded states
/// start afresh, while the records are loaded once and shared by all cases.
/// </summary>
public sealed class MatchPreparationTests : ILocalPlayers
{
    private const long Me = 7, Other = 8;

    private static readonly Lazy<MatchRecords> records = new(MatchRecords.Load);

    private readonly ScriptedServer server = new();
    /// <summary>
    /// Tests that need a bot or another map change this result before Reach sends it.
    /// </summary>
    private readonly Matching.Result match = Seat(Me, Other);
    private readonly List<State> states = [];
    private readonly MatchPreparation preparation;
    /// <summary>
    /// Read by canShow whenever it is called, so a test can hold the client back in Loading and
    /// release it later.
    /// </summary>
    private bool isPainted = true;

    public MatchPreparationTests()
    {
        // The battle takes its clock from the link, so a start time sent by the server determines
        // its countdown.
        preparation = new(server.match, new(), (match, link) => Load(match, new() { clock = link.clock, server = link, localPlayers = this }))
        {
            canShow = () => isPainted,
        };
        preparation.Changed += states.Add;
        preparation.Search(new("here", 0, "ticket"));
        // Forgets what was sent up to here, so that later counts begin at zero.
        server.heard.Clear();
        server.Say(MessageName.Connected);
    }

    [Fact]
    public void PlayersAreReadyAfterTwoSecondsAndStartTogether()
    {
        Reach(State.Found);
        // Stays just below the two seconds that a found match waits. The next 0.3 seconds bring
        // the total to 2.1.
        Run(1.8f);
        Assert.Equal(0, Count(MessageName.Ready));
        Run(0.3f);
        Assert.Equal(1, Count(MessageName.Ready));
        Reach(State.WaitingForOthers);
        Run(5);
        // Start times are in milliseconds. Of the 5000, the following run uses up 100, so about
        // 4.9 seconds must be left, although the state is already Started.
        server.Say(MessageName.onProgressReady, new LoadedTO { gameStartTime = server.now + 5000 });
        Run(0.1f);
        // Recording begins before the search, but the list starts with Found, so entering Matching
        // isn't reported as a change.
        Assert.Equal([State.Found, State.Loading, State.WaitingForOthers, State.Started], states);
        Assert.InRange(preparation.battle!.clock.GetSecondsToStartFloat(), 4.8f, 5);
    }

    [Fact]
    public void ClientIsNotReadyUntilMatchCanBeShown()
    {
        isPainted = false;
        Reach(State.Loading);
        Run(5);
        Assert.Equal(State.Loading, preparation.state);
        Assert.Equal([(0.1f, false), (0.5f, false)], FindProgress());
        isPainted = true;
        Run(0.1f);
        Assert.Equal(State.WaitingForOthers, preparation.state);
        Assert.Equal([(0.1f, false), (0.5f, false), (1, true)], FindProgress());

        // Distinct drops repeated reports, so this shows which ones were sent and in what order
        // they first appeared, not how often.
        IEnumerable<(float, bool)> FindProgress() => server.heard.Where(message => message.func == MessageName.SetProgress)
            .Select(message => JSON.Deserialize<SetProgressData>(message.msg)!).Select(progress => (progress.value, progress.completed)).Distinct();
    }

    [Fact]
    public void MatchAgainstBotsIsReadyAtOnce()
    {
        match.connectedPlayers[1].isBot = true;
        Reach(State.Found);
        // Far less than the two seconds that a human opponent would be given.
        Run(0.1f);
        Assert.Equal(1, Count(MessageName.Ready));
    }

    [Fact]
    public void LocalMatchStartsAtOnce()
    {
        var alone = new MatchPreparation(match, new() { withoutGameplayTimeout = true }, () => Load(match, new()));
        // No time has to pass, but two updates are needed: after the first, both seats have full
        // progress, and the second changes the state. The battle itself only starts when its clock
        // ticks.
        alone.Update(0);
        Assert.All(alone.progress.items, player => Assert.Equal((1, true), (player.value, player.connected)));
        Assert.Equal(2, alone.progress.items.Length);
        alone.Update(0);
        Assert.Equal(State.Started, alone.state);
        alone.battle!.clock.UpdateTick();
        Assert.Equal(Battle.Status.Started, alone.battle.status);
    }

    [Theory]
    [InlineData(State.Matching, false)]
    [InlineData(State.Found, true)]
    [InlineData(State.Loading, true)]
    [InlineData(State.WaitingForOthers, true)]
    public void MessagesAfterLeavingAreIgnored(State from, bool leavesOthers)
    {
        // Once an opponent has been found, going back counts as leaving others, so only the row
        // for Matching expects false.
        Reach(from);
        preparation.Leave();
        Assert.Equal((State.Left, Reason.WentBack, leavesOthers), (preparation.state, preparation.reason, preparation.hasLeftOthers));
        Assert.Equal(MessageName.Leave, server.heard[^1].func);
        // A ticket that arrives too late must not begin a search. Leave has to be the last message
        // even after 30 seconds, while the connection stays open.
        preparation.Search(new("here", 0, "late answer"));
        server.Say(MessageName.onUpdate, match);
        server.Say(MessageName.onReadyToCountdown);
        Run(30);
        Assert.Equal(State.Left, states[^1]);
        Assert.Equal((MessageName.Leave, true), (server.heard[^1].func, server.manager.IsConnected()));
    }

    /// <summary>A lost connection is opened again, even if the loss hasn't been noticed yet.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASearchUsesTheOpenConnection(bool isLost)
    {
        Reach(State.Found);
        preparation.Leave();
        server.heard.Clear();
        if (isLost) server.client.Close();
        // Loading throws, since this search must not get as far as a match.
        var next = new MatchPreparation(server.manager.BeginMatch(), new(), (match, link) => throw new NotSupportedException());
        next.Search(new("here", 0, "ticket"));
        // After a loss, the server has to answer between the two updates before Match can be sent.
        // An open connection is used without another Connect.
        next.Update(0);
        if (isLost) server.Say(MessageName.Connected);
        next.Update(0);
        Assert.Equal((State.Matching, isLost ? 1 : 0), (next.state, Count(MessageName.Connect)));
        Assert.Equal(1, Count(MessageName.Match));
    }

    /// <summary>Players whose friend is missing can choose again, instead of getting strangers or bots as allies.</summary>
    [Theory]
    [InlineData(4, true)]
    [InlineData(1, false)]
    [InlineData(1, true)]
    public void AMatchDoesntStartWithoutTheInvitedFriend(int players, bool hasCome)
    {
        var search = new MatchPreparation(server.manager.BeginMatch(), new() { group = ChatRoomName.OfPair(Other, Me) },
            (match, link) => throw new NotSupportedException());
        search.Search(new("here", 0, "ticket"));
        SendPlayers(4, Me);
        if (hasCome) SendPlayers(4, Me, Other);
        Assert.Equal(State.Matching, search.state);
        // With 4 players, a missing friend is still awaited, as the first message shows, unless he
        // had already come. With 1 player, he is given up even if he was never there.
        SendPlayers(players, Me);
        Assert.Equal((State.Left, Reason.FriendGone, Other, false), (search.state, search.reason, search.missingFriend, search.hasLeftOthers));

        void SendPlayers(int players, params long[] people)
        {
            var here = people.Select(person => new Matching.PlayerConnectionInfo { user = new() { id = person } });
            server.Say(MessageName.onUpdate, new Matching.Result { players = players, connectedPlayers = [.. here] });
            search.Update(0.1f);
        }
    }

    [Fact]
    public void MatchWithNullPlayerIsIgnored()
    {
        Run(0.1f);
        // With valid players, these two messages would lead to Found, as they do in Reach. The
        // null entry must leave the client searching.
        server.Say(MessageName.onUpdate, "{\"connectedPlayers\":[null]}");
        server.Say(MessageName.onReadyToCountdown);
        Run(0.1f);
        Assert.Equal(State.Matching, preparation.state);
    }

    /// <summary>The other players search again only once, however often the server reports the loss.</summary>
    [Fact]
    public void PlayerLostDuringLoadingCausesOneNewSearch()
    {
        Reach(State.WaitingForOthers);
        // Only the Match message of the new search may be counted.
        server.heard.Clear();
        for (var i = 0; i < 3; i++) SendProgress(isHere: Me);
        Run(1);
        Assert.Equal((State.Matching, 1), (preparation.state, Count(MessageName.Match)));
        Assert.True(preparation.hasRestarted);
        // Starts from Matching again, which shows that the new search can lead to a complete
        // match.
        Reach(State.WaitingForOthers);
    }

    [Fact]
    public void LostBotDoesntDelayMatch()
    {
        (match.connectedPlayers[1].isBot, match.connectedPlayers[1].user.id) = (true, -1);
        Reach(State.WaitingForOthers);
        // Also reports the bot as not connected, because its id isn't Me. For a human player, that
        // would cause a new search.
        SendProgress(isHere: Me);
        Run(1);
        Assert.Equal(State.WaitingForOthers, preparation.state);
    }

    [Fact]
    public void ClientRemovedForSlowLoadingCountsAsLeaver()
    {
        Reach(State.WaitingForOthers);
        // Leaves out this client instead of its opponent, which is how it learns that the server
        // has removed it.
        SendProgress(isHere: Other);
        Run(0.1f);
        Assert.Equal((Reason.SentAway, true), (preparation.reason, preparation.hasLeftOthers));
    }

    [Fact]
    public void ClientThatARestartedServerDoesntKnowIsNoLeaver()
    {
        Reach(State.WaitingForOthers);
        server.client.Close();
        Run(0.1f);
        // The refusal follows a lost connection here, not a report of missing players, so the
        // client is sent away without counting as a leaver.
        server.Say(MessageName.Disconnected);
        Run(0.1f);
        Assert.Equal((Reason.SentAway, false), (preparation.reason, preparation.hasLeftOthers));
    }

    [Fact]
    public void SearchContinuesIfOpponentLeavesBeforeLoading()
    {
        Reach(State.Found);
        // A result without players takes the opponent away again. Reach must then be able to go
        // through Found once more.
        server.Say(MessageName.onUpdate, new Matching.Result());
        Run(0.1f);
        Assert.Equal(State.Matching, preparation.state);
        Reach(State.Loading);
    }

    /// <summary>Players who had never been connected are told that the server can't be reached.</summary>
    [Theory]
    [InlineData(State.Matching, State.Left)]
    [InlineData(State.Found, State.Matching)]
    [InlineData(State.Loading, State.Matching)]
    public void ALostConnectionIsReopenedOnceForAnotherMatch(State from, State expected)
    {
        Reach(from);
        server.client.Close();
        Run(0.1f);
        Assert.Equal((expected, false), (preparation.state, preparation.hasLeftOthers));
        Assert.Equal(expected == State.Matching, server.manager.IsConnected());
        // The server hasn't confirmed the new connection, so a second loss ends the preparation.
        // In the row for Matching, the first loss has already done so.
        server.client.Close();
        Run(0.1f);
        Assert.Equal(Reason.ConnectionLost, preparation.reason);
    }

    [Theory]
    [InlineData("", State.Started)]
    [InlineData("This match is over", State.Matching)]
    public void ClientRejoinsMatchAfterConnectionLossAtStart(string error, State expected)
    {
        Reach(State.WaitingForOthers);
        server.client.Close();
        Run(0.1f);
        server.Say(MessageName.Connected);
        Run(0.1f);
        Assert.Equal((State.WaitingForOthers, 1), (preparation.state, Count(MessageName.MatchReconnect)));
        // A successful return needs both the start time and the end of the synchronisation. With
        // an error there is no start time, and the client searches for another match.
        if (error == "") server.Say(MessageName.onProgressReady, new LoadedTO { gameStartTime = server.now });
        server.Say(MessageName.onSyncComplete, new SyncComplete { error = error });
        Run(0.1f);
        Assert.Equal(expected, preparation.state);
    }

    /// <summary>After a crash, the game no longer knows the match, so it receives all commands before it plays the first tick.</summary>
    [Theory]
    [InlineData("", State.Started)]
    [InlineData("This match is over", State.Left)]
    public void AfterACrashThePlayerRejoinsTheRunningMatch(string error, State expected)
    {
        // A new preparation that is given the old match through Return plays the part of the
        // restarted game.
        var back = new MatchPreparation(server.manager.BeginMatch(), new(),
            (match, link) => Load(match, new() { clock = link.clock, server = link, localPlayers = this }));
        back.Return(match, new("here", 0, "ticket"));
        server.heard.Clear();
        back.Update(0);
        Assert.Equal(0,
            JSON.Deserialize<ReconnectTO>(Assert.Single(server.heard, message => message.func == MessageName.MatchReconnect).msg)!.lastTick);
        if (error == "") server.Say(MessageName.onProgressReady, new LoadedTO { gameStartTime = server.now - 3300 });
        SendProgress(isHere: Me); // a match that has begun doesn't wait for other players
        back.Update(0);
        Assert.Equal(State.WaitingForOthers, back.state);
        server.Say(MessageName.onSyncComplete, new SyncComplete { error = error });
        back.Update(0);
        // Here an error ends in Left, whereas a client that only lost its connection searches
        // again.
        Assert.Equal((expected, error == "" ? null : Reason.TooLate), (back.state, back.reason));
        if (error != "") return;
        back.battle!.clock.UpdateTick();
        // The server's clock stands still in this test, so the match began exactly 3300 ms ago. At
        // 33 ms per tick, a single update of the clock must catch up 100 ticks.
        Assert.Equal(100, back.battle.tick);
    }

    /// <summary>
    /// A poor connection can fail more than once. The attempts end only if the server has stopped, or if the player's place is no longer kept.
    /// </summary>
    [Theory]
    [InlineData(false, 2, State.Started, null)]
    [InlineData(false, 300, State.Left, Reason.ConnectionLost)]
    [InlineData(true, 2, State.Left, Reason.ConnectionLost)]
    public void RejoiningIsRepeatedIfTheConnectionFailsAgain(bool isServerGone, float seconds, State expected, Reason? reason)
    {
        var back = new MatchPreparation(server.manager.BeginMatch(), new(),
            (match, link) => Load(match, new() { clock = link.clock, server = link, localPlayers = this }));
        back.Return(match, new("here", 0, "ticket"));
        back.Update(0);
        // NobodyListens tells the client that the server has stopped, which ends the attempts
        // however little time has passed.
        server.Say(MessageName.onDisconnect, isServerGone ? IMatchConnection.NobodyListens : "");
        // After 2 seconds the place is still kept and another attempt is made, but 300 seconds are
        // too long.
        back.Update(seconds);
        // The second failure. The next two updates let the client notice it and try again before
        // the server answers.
        server.client.Close();
        back.Update(0);
        back.Update(1);
        // In the rows that expect Left, these answers come too late and must not revive the
        // preparation.
        server.Say(MessageName.Connected);
        server.Say(MessageName.onProgressReady, new LoadedTO { gameStartTime = server.now - 3300 });
        back.Update(0);
        server.Say(MessageName.onSyncComplete, new SyncComplete());
        back.Update(0);
        Assert.Equal((expected, reason), (back.state, back.reason));
    }

    /// <summary>Players can agree on a match in a room. If one of them is missing, the others return to that room.</summary>
    [Fact]
    public void APrivateMatchIsNotFilledWithStrangers()
    {
        var agreed = new MatchPreparation(server.manager.BeginMatch(), new(),
            (match, link) => Load(match, new() { clock = link.clock, server = link, localPlayers = this }));
        agreed.Enter(match, new("here", 0, "ticket"));
        // Something has changed in the room.
        server.Say(MessageName.onUpdate, new Matching.Result { room = new(), connectedPlayers = match.connectedPlayers });
        agreed.Update(0);
        // Enter needs no search, so one update is enough to get here. The changed room must not
        // replace the agreed result.
        Assert.Equal((State.WaitingForOthers, match), (agreed.state, agreed.result));
        server.heard.Clear();
        SendProgress(isHere: Me);
        agreed.Update(0);
        Assert.Equal((Reason.CalledOff, false), (agreed.reason, agreed.hasLeftOthers));
        // Pings depend on timing and are left out. The exact list shows that no Match was sent, so
        // nobody else is looked for.
        Assert.Equal([MessageName.Leave], server.heard.Select(message => message.func).Where(name => name != MessageName.Ping));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void MatchThatCantBeCreatedEndsPreparation(bool canServer)
    {
        // No map may have this number, so that loading fails on the client. In the other case, the
        // server reports an overload after onReady. Neither counts as leaving others.
        if (canServer) match.mapId = 12345;
        Reach(State.Found);
        server.Say(MessageName.onReady, match);
        if (!canServer) server.Say(MessageName.onOverload);
        Run(0.1f);
        Assert.Equal((Reason.NotLoaded, false), (preparation.reason, preparation.hasLeftOthers));
        Assert.Equal(MessageName.Leave, server.heard[^1].func);
    }

    /// <summary>
    /// Passed to the battles as localPlayers, so that they treat Me as the user of this client.
    /// </summary>
    bool ILocalPlayers.IsLocalUser(long userId) => userId == Me;

    private static Matching.Result Seat(params long[] people)
    {
        // Uses the first map made for exactly this number of players, and throws if there is none.
        var map = records.Value.Get<MapHeader>(map => map.players!.Length == people.Length).First();
        var match = new Matching.Result { mapId = map.mapId, roomId = 5, connectedPlayers = Matching.FillByDefault(new(), map.players!, null, 5) };
        // Turns the default seats into human players in the given order, so the second person sits
        // at connectedPlayers[1], which tests change.
        foreach (var (player, id) in match.connectedPlayers.Zip(people)) (player.isBot, player.user.id) = (false, id);
        return match;
    }

    private static Battle Load(Matching.Result match, BattleServices host)
    {
        // Returns a battle that is loaded but not started. Loading is done when the call returns,
        // so the tests needn't wait for it.
        var battle = new Battle(records.Value.Create(match, match.CreateParameters()), host);
        battle.Load();
        return battle;
    }

    /// <summary>Makes the server bring the client into a state.</summary>
    private void Reach(State wanted)
    {
        Run(0.1f);
        // Relies on the order of the states, from Matching to WaitingForOthers. Each step also
        // checks the current state, so Reach can continue from wherever the preparation is.
        if (wanted >= State.Found && preparation.state == State.Matching)
        {
            server.Say(MessageName.onUpdate, match);
            server.Say(MessageName.onReadyToCountdown);
            // Handles the messages without letting time pass for the preparation, so the two
            // seconds in Found haven't begun to run out.
            server.match.Update();
        }
        if (wanted >= State.Loading && preparation.state == State.Found)
        {
            server.Say(MessageName.onReady, match);
            server.match.Update();
        }
        // Completes loading if isPainted is true. Otherwise the client would stay in Loading and
        // the check below would fail.
        if (wanted >= State.WaitingForOthers) preparation.Update(0);
        Assert.Equal(wanted, preparation.state);
    }

    /// <summary>
    /// Reports one user as connected and all other seats, including those of bots, as missing.
    /// </summary>
    private void SendProgress(long isHere) => server.Say(MessageName.onProgressUpdate, new ProgressData
    {
        items = [.. match.connectedPlayers.Select(player => new ProgressData.Item { userId = player.user.id, connected = player.user.id == isHere })],
    });

    private void Run(float seconds)
    {
        // Takes steps of 0.1 seconds, so 1.8 gives 18 updates and moves the server's clock by 1800
        // ms. The limit of 0.01 absorbs rounding errors of the subtraction, which could otherwise
        // add a step.
        for (; seconds > 0.01f; seconds -= 0.1f)
        {
            preparation.Update(0.1f);
            // Moves on after the update, so each update still sees the time at which its step
            // began.
            server.now += 100;
        }
    }

    private int Count(string name) => server.heard.Count(message => message.func == name);
}
