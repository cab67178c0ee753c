using Server.Battles;
using Server.Store;
using Server.Tests.Machines;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles.Matchmaking;

/// <summary>Tests the messages that players get on their way into a match, with and without problems.</summary>
public sealed class LobbyTests : IDisposable
{
    private const string Found = "Match.onReadyToCountdown", Ready = "Match.onReady";

    private readonly ManualTime time = new();
    private readonly GameServer server = new(TestStore.Open());
    private readonly MatchServer matches;

    public LobbyTests() => matches = new(server, time);

    public void Dispose()
    {
        matches.Dispose();
        server.Dispose();
    }

    [Fact]
    public void UnreadyPlayerIsDisconnectedAndTheOpponentGetsAMatch()
    {
        var (ann, bob) = (Enter(), Enter());
        ann.Search();
        Assert.DoesNotContain(Found, ann.Receive());
        bob.Search();
        Assert.Contains(Found, ann.Receive());
        ann.Say(MessageName.Ready);
        time.Pass(seconds: 9);
        Assert.Equal([Found], bob.Receive()[^1..]);
        time.Pass(seconds: 2);
        Assert.Equal("Disconnected Int.onDisconnect", string.Join(' ', bob.Receive()));
        time.Pass(seconds: 10);
        Assert.Contains(Found, ann.Receive());
        ann.Say(MessageName.Ready);
        Assert.Contains(Ready, ann.Receive());
    }

    /// <param name="way">What the other player does as soon as a match was found: search again, or accept, and then never load the match.</param>
    /// <param name="seconds">The longest time in seconds until the waiting player is in a match.</param>
    [Theory]
    [InlineData(MessageName.Match, 21)]
    [InlineData(MessageName.Ready, 36)]
    public void AFailingOpponentDelaysOthersOnlyBriefly(string way, int seconds)
    {
        var (ann, bob) = (Enter(), Enter());
        ann.Search();
        bob.Search();
        for (var end = time.now + seconds * 1000; time.now < end; time.Pass(seconds: 1))
        {
            if (bob.Receive().Contains(Found)) bob.Act(way);
            foreach (var message in ann.Listen())
                if (message.func == MessageName.onReadyToCountdown) ann.Say(MessageName.Ready);
                else if (message.func == MessageName.onReady && IsAlone(message)) return;
                else if (message.func == MessageName.onReady) ann.Load();
                else if (message.func == MessageName.onProgressUpdate && IsSomebodyLost(message)) ann.Search();
        }
        Assert.Fail("Ann has found no match");

        static bool IsAlone(Message ready) => JSON.Deserialize<Matching.Result>(ready.msg)!.connectedPlayers.Count(player => !player.isBot) == 1;

        static bool IsSomebodyLost(Message progress) => Array.Exists(JSON.Deserialize<ProgressData>(progress.msg)!.items, item => !item.connected);
    }

    [Fact]
    public void InvitedFriendsShareATeamThatStrangersCannotJoin()
    {
        var (ann, bob, cid) = (Enter(), Enter(), Enter());
        Enter(); // somebody else who may want to play
        ann.Say(MessageName.InvitePartner, new PartnerInviteTO { userId = bob.person });
        var question = bob.Receive<NotifyGameRequestTO>(MessageName.OnNotifyGameRequest);
        Assert.Equal((ann.person, (int)BattleType.Unranked2x2), (question.senderId, question.matcher));
        Assert.True(matches.invitations.Accept(bob.person, question.roomId));
        foreach (var guest in new[] { cid, ann, bob })
            guest.Say(MessageName.Match,
                new Matching.Parameters
                {
                    matcher = (int)BattleType.Unranked2x2, group = ChatRoomName.OfPair(ann.person, bob.person), exact = RulesHash.Current,
                });
        Assert.Equal((4, 3), (ann.ReceiveCompany() is var company ? company.players : 0, company.connectedPlayers.Length));
        time.Pass(seconds: 21);
        var people = ann.Receive<Matching.Result>(MessageName.onUpdate).connectedPlayers.Where(player => !player.isBot)
            .ToDictionary(player => player.user.id, player => player.info.team);
        Assert.Equal((3, true, false), (people.Count, people[ann.person] == people[bob.person], people[ann.person] == people[cid.person]));
    }

    /// <summary>
    /// A match begins even if the database has just become unreachable, and the data of those who are notified about their friends has to be read.
    /// </summary>
    [Fact]
    public async Task AMatchBeginsWhileTheDatabaseIsAway()
    {
        var (store, otherServers) = (new MemoryStore(), new InProcessServers([]));
        using var game = new GameServer(store, otherServers: otherServers);
        var player = new Player(game);
        player.Call(Calls.Profile.Get, new ProfileRequestTO());
        var ann = new Guest(game.matches, game.matches.OpenTicket(player.id));
        ann.Search();
        otherServers.BeCutOff();
        otherServers.WaitForAll();
        var delay = new TaskCompletionSource();
        store.simulatedDelay = () => delay.Task;
        await Task.Run(() => ann.Say(MessageName.Ready)).WaitAsync(TestTimeout.Longest);
        ann.Receive<Matching.Result>(Ready);
        delay.SetResult();
    }

    /// <summary>Invitations are sent only now and then, and the last one goes to the friend who was chosen last.</summary>
    [Fact]
    public void QuickChangesOfTheInvitedFriendSendFewInvitations()
    {
        var (ann, bob, cid) = (Enter(), Enter(), Enter());
        for (var i = 0; i < 500; i++) ann.Say(MessageName.InvitePartner, new PartnerInviteTO { userId = bob.person });
        ann.Say(MessageName.InvitePartner, new PartnerInviteTO { userId = cid.person });
        time.Pass(seconds: 1);
        Assert.Equal(ann.person, cid.Receive<NotifyGameRequestTO>(MessageName.OnNotifyGameRequest).senderId);
        Assert.InRange(ann.Receive().Length, 1, 20);
        Assert.InRange(bob.Receive().Length, 1, 10);
    }

    [Fact]
    public void PlayerIsToldWhenAFriendLeavesTheSearch()
    {
        var (ann, bob) = (Enter(), Enter());
        Enter(); // somebody else who may want to play
        foreach (var guest in new[] { ann, bob })
            guest.Say(MessageName.Match,
                new Matching.Parameters
                {
                    matcher = (int)BattleType.Unranked2x2, group = ChatRoomName.OfPair(ann.person, bob.person), exact = RulesHash.Current,
                });
        Assert.Equal(2, ann.ReceiveCompany().connectedPlayers.Length);
        bob.Say(MessageName.Leave);
        Assert.Equal(ann.person, Assert.Single(ann.ReceiveCompany().connectedPlayers).user.id);
    }

    /// <summary>The same people meet again even if a stranger has waited longer. In teams, friends stay together without a new invitation.</summary>
    [Theory]
    [InlineData(BattleType.Rating, 0, 2)]
    [InlineData(BattleType.Unranked2x2, 21, 3)]
    public void ARematchFindsTheSamePlayers(BattleType type, int seconds, int expected)
    {
        var (ann, bob) = (Enter(), Enter());
        foreach (var guest in new[] { ann, bob }) Search(guest, new() { group = ChatRoomName.OfPair(ann.person, bob.person) });
        foreach (var guest in new[] { ann, bob }) guest.Say(MessageName.Ready);
        foreach (var guest in new[] { ann, bob }) guest.Load();
        ann.AwaitStart();

        var cid = Enter();
        Enter(); // somebody else who may want to play
        Search(cid, new());
        foreach (var guest in new[] { ann, bob }) Search(guest, new() { again = true });
        Assert.Equal(ann.person, bob.Receive<Matching.UserInfo>(MessageName.onWantsAgain).id);
        time.Pass(seconds);
        var people = ann.ReceiveCompany().connectedPlayers.Where(player => !player.isBot)
            .ToDictionary(player => player.user.id, player => player.info.team);
        Assert.Equal(expected, people.Count);
        Assert.Equal(people[ann.person], people[bob.person]);

        void Search(Guest guest, Matching.Parameters parameters)
        {
            (parameters.matcher, parameters.exact) = ((int)type, RulesHash.Current);
            guest.Say(MessageName.Match, parameters);
        }
    }

    [Fact]
    public void ConnectingNeedsAValidTicket()
    {
        var stranger = new Guest(matches, "0123456789abcdef");
        Assert.Equal(["Disconnected", "Int.onDisconnect"], stranger.Receive());

        var id = new Player(server).id;
        Assert.Equal(["Connected"], new Guest(matches, matches.OpenTicket(id)).Receive());
    }

    /// <summary>The server loads each match for its computer players, which would delay those of other players.</summary>
    [Fact]
    public void MatchesPerPlayerAreLimited()
    {
        var (ann, begun) = (Enter(), 0);
        for (var i = 0; i < 30; i++)
        {
            ann.Search();
            ann.Say(MessageName.Ready);
            if (ann.Receive().Contains(Ready)) begun++;
        }
        Assert.Equal(10, begun);
        time.Pass(seconds: 1);
        ann = new(matches, ann.ticket);
        ann.Search();
        Assert.Contains(Found, ann.Receive());
    }

    /// <summary>On their own maps friends can create matches that need any amount of computing time.</summary>
    [Fact]
    public async Task CustomMatchesDoNotDelayRankedMatches()
    {
        using var end = new ManualResetEventSlim();
        var workQueue = matches.FindWorkQueues(new() { matcher = (int)BattleType.Custom }).computerPlayers;
        var work = Enumerable.Range(0, Environment.ProcessorCount).Select(_ => workQueue.Do(end.Wait)).ToArray();
        Enter().Play();
        end.Set();
        await Task.WhenAll(work);
    }

    /// <summary>Copies of the game don't rejoin a match automatically, so they can't keep disconnecting each other.</summary>
    [Fact]
    public void SeveralCopiesOfTheGameCanWaitButOnlyOnePlays()
    {
        var ann = Enter();
        var other = new Guest(matches, ann.ticket);
        matches.Send(ann.person, new("News"));
        Assert.Equal(["Connected", "News"], other.Receive());
        ann.Play();
        Assert.Empty(other.Receive());
        other.Search();
        Assert.Equal("Disconnected Int.onDisconnect", string.Join(' ', ann.Receive()[^2..]));
        ann = new(matches, ann.ticket);
        time.Pass(seconds: 1);
        Assert.Equal(["Connected"], ann.Receive());
        Assert.Contains(Found, other.Receive());
    }

    /// <summary>A restarted game only waits until its player wants to return.</summary>
    [Fact]
    public void AfterACrashThePlayerIsToldOfTheRunningMatch()
    {
        var ann = Enter();
        var match = ann.Play();
        ann.Close();
        Assert.Equal(60_000, new Guest(matches, ann.ticket).Receive<OngoingMatchTO>(MessageName.onMatchGoesOn).timeToReturn);
        time.Pass(seconds: 20); // the match must have noticed the lost connection
        var again = new Guest(matches, ann.ticket);
        var news = again.Receive<OngoingMatchTO>(MessageName.onMatchGoesOn);
        Assert.Equal((match.roomId, 40_000), (news.match.roomId, news.timeToReturn));
        time.Pass(seconds: 1);
        Assert.Empty(again.Receive());

        again.Say(MessageName.MatchReconnect, new ReconnectTO { roomId = match.roomId + 1 });
        Assert.Equal(["onSyncComplete"], again.Receive());
        again.Say(MessageName.MatchReconnect, new ReconnectTO { roomId = match.roomId });
        Assert.Equal(["Match.onProgressReady", "onNotifyGame", "onSyncComplete"], again.Receive().Distinct());
    }

    [Fact]
    public void PlayerCanGiveUpTheMatchAfterACrash()
    {
        var ann = Enter();
        ann.Play();
        ann.Close();
        var again = new Guest(matches, ann.ticket);
        again.Say(MessageName.Leave);
        Assert.Equal(["Connected"], new Guest(matches, ann.ticket).Receive());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void PlayerWhoLeftReceivesNoMoreMatchMessages(bool hasBegun)
    {
        var ann = Enter();
        if (hasBegun) ann.Play();
        else ann.Search();
        ann.Say(MessageName.Leave);
        ann.Receive();
        time.Pass(seconds: 30);
        Assert.Empty(ann.Receive());
        Assert.Equal(["Connected"], new Guest(matches, ann.ticket).Receive());
    }

    [Fact]
    public void MatchContainsTheCustomIconOfThePlayer()
    {
        var player = new Player(server);
        player.Call(Calls.Profile.SetSharedData, new ProfileSetSharedDataTO { data = """{"c":3,"i":true}""" });
        var match = new Guest(matches, matches.OpenTicket(player.id)).Play();
        Assert.Equal(3, Assert.Single(match.connectedPlayers, seat => !seat.isBot).user.customIcon);
    }

    [Fact]
    public void DeletedAccountCannotSearchForAMatch()
    {
        var player = new Player(server);
        var ann = new Guest(matches, matches.OpenTicket(player.id));
        player.Do(Calls.Profile.Delete);
        ann.Search();
        Assert.Equal("Connected Disconnected Int.onDisconnect", string.Join(' ', ann.Receive()));
    }

    [Fact]
    public void MessageReachesOnlyItsRecipient()
    {
        var (ann, bob) = (Enter(), Enter());
        matches.Send(ann.person, new("News"));
        matches.Send(person: 1, new("News"));
        Assert.Equal(["Connected", "News"], ann.Receive());
        Assert.Equal(["Connected"], bob.Receive());
    }

    private Guest Enter()
    {
        var player = new Player(server);
        player.Call(Calls.Profile.Get, new ProfileRequestTO());
        return new(matches, matches.OpenTicket(player.id)) { person = player.id };
    }
}
