using Server.Battles.Judging;
using Server.Tests.Battles.Played;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.SyncFail.RestoreStateAction;

namespace Server.Tests.Battles;

public sealed class MatchRulesTests
{
    /// <summary>Commands that a modified client could send as the first of two players.</summary>
    public static TheoryData<string, NetworkPackage> badCommands => new()
    {
        { "in the name of the other", Create(100, 1, 2, "SendEmotion_RPC", 1) },
        { "for the other", Create(100, 0, 2, "OnPlayerSurrender_RPC") },
        { "in the name of the server", Create(100, RPCHeader.Server, 2, "OnPlayerDefeatTimeout_RPC") },
        { "what only the server says", Create(100, 0, 1, "OnPlayerDefeatTimeout_RPC") },
        { "what changes the rules", Create(100, 0, 1, "SetEnergyLevel_RPC", 100) },
        { "for the past", Create(1, 0, 1, "SendEmotion_RPC", 1) },
        { "for the far future", Create(100_000, 0, 1, "SendEmotion_RPC", 1) },
    };

    [Fact]
    public void CommandsAreForwardedUnchangedToAllOtherPlayers()
    {
        var match = new TestMatch(2, "maps/three-wells").Start();
        match.Pass(3);
        var text = match.clients[0].Give(match.clients[0].Emotion(match.tick + 1));
        Assert.Empty(match.clients[0].Receive(MessageName.onNotifyGame));
        Assert.All(match.clients[1..], client => Assert.Equal(text, Assert.Single(client.Receive(MessageName.onNotifyGame))));
    }

    [Theory]
    [MemberData(nameof(badCommands))]
    public void ForbiddenCommandsAreNotForwarded(string what, NetworkPackage command)
    {
        var match = new TestMatch().Start();
        match.Pass(3);
        match.clients[0].Give(command);
        match.clients[0].Say(MessageName.NotifyGame);
        match.rules.Handle(match.clients[0].member, new(MessageName.NotifyGame, "95zz"));
        Assert.True(match.clients[1].commands.Count() == 0, what);
    }

    [Fact]
    public void CommandsOverTheRateLimitAreDropped()
    {
        var match = new TestMatch().Start();
        match.Pass(3);
        for (var i = 0; i < 10_000; i++) match.clients[0].Give(match.clients[0].Emotion(match.tick + 1));
        Assert.InRange(match.clients[1].commands.Count(), 30, 100);
        match.Pass(1);
        match.clients[0].Give(match.clients[0].Emotion(match.tick + 1));
        Assert.Equal(match.tick + 1, match.clients[1].commands.Last().header.tick);
    }

    /// <summary>Many long commands would overload the connections of the others, and nobody could receive them all again after a reconnect.</summary>
    [Fact]
    public void LongCommandsUseUpTheLimitFaster()
    {
        var match = new TestMatch().Start();
        match.Pass(3);
        var buildings = Enumerable.Range(0, 40).ToList();
        for (var i = 0; i < 5; i++) match.clients[0].Give(Create(match.tick + 1, 0, 1, "MoveUnits_RPC", buildings, buildings, 1));
        Assert.Equal(5, match.clients[1].commands.Count());
        buildings = [.. Enumerable.Range(0, 790)];
        for (var second = 0; second < 60; second++)
        {
            for (var i = 0; i < 33; i++) match.clients[0].Give(Create(match.tick + 1, 0, 1, "UpgradeBuildings_RPC", buildings, (byte)1));
            match.Pass(1);
        }
        Assert.InRange(match.clients[1].Receive(MessageName.onNotifyGame).Sum(text => text.Length), 10_000, 400_000);
    }

    /// <summary>Commands from a client with a wrong clock aren't played by anyone else.</summary>
    [Theory]
    [InlineData(-200)]
    [InlineData(200)]
    public void AClientWithAWrongClockIsResynchronised(int ticks)
    {
        var match = new TestMatch().Start();
        match.Pass(10);
        match.clients[0].Give(match.clients[0].Emotion(match.tick + ticks));
        Assert.Equal(Reconnect, match.clients[0].Receive<SyncFailTO>(MessageName.onSyncFail).Single().warnLevel);
        Assert.Empty(match.clients[1].commands);
    }

    /// <summary>On a poor connection a client can seem to catch up now and then. Only one that really catches up needs no help.</summary>
    /// <param name="sway">The highest number of additional ticks that a message can seem to be late.</param>
    [Theory]
    [InlineData(0, 0, 3, 3)]
    [InlineData(0, 9, 3, 3)]
    [InlineData(0, 30, 3, 12)]
    [InlineData(10, 0, 20, 20)]
    public void ClientThatStaysBehindIsResynchronised(int ticksNearer, int sway, int fewestWords, int mostWords)
    {
        var match = new TestMatch().Start();
        var (late, chance, words) = (match.clients[0], new Random(1), 0);
        late.isPlaying = false;
        match.Pass(30);
        for (; words < 20 && !late.Receive(MessageName.onSyncFail).Any(); words++)
        {
            late.Ping(match.tick - 600 + words * ticksNearer - chance.Next(sway + 1));
            match.Pass(0.99);
        }
        Assert.InRange(words, fewestWords, mostWords);
    }

    /// <summary>
    /// A stalled connection delivers everything at once. But a client that always sends commands for several seconds ago already knows what they will
    /// change.
    /// </summary>
    [Fact]
    public void RepeatedlyLateCommandsAreRefused()
    {
        var match = new TestMatch().Start();
        var (late, other) = (match.clients[0], match.clients[1]);
        late.isPlaying = false;
        match.Pass(8);
        for (var i = 0; i < 100; i++) late.Give(late.Emotion(match.tick - 170 + i));
        Assert.Equal(100, Count());
        for (var i = 0; i < 240; i++)
        {
            match.Pass(0.25);
            late.Ping(match.tick - 220);
            late.Give(late.Emotion(match.tick - 170));
        }
        Assert.InRange(Count(), 101, 110);

        int Count() => other.commands.Count(command => command.header.playerIndex == late.player && command.methodName == "SendEmotion_RPC");
    }

    /// <summary>Players who keep switching to other programs and back request the commands each time.</summary>
    [Fact]
    public void TooManyRequestsForCommandsCloseTheConnection()
    {
        var match = new TestMatch().Start();
        var client = match.clients[0];
        match.Pass(3);
        var asked = 0;
        for (; !client.isClosed && asked < 20; asked++) client.Say(MessageName.MatchReconnect, new ReconnectTO { roomId = match.result.roomId });
        Assert.Equal((true, asked - 1), (client.isClosed, client.Receive(MessageName.onSyncComplete).Count()));
    }

    [Fact]
    public void StalledClientDelaysTheMatchOnlyBriefly()
    {
        var match = new TestMatch().Start();
        match.Pass(5);
        match.clients[1].isPlaying = false;
        match.Pass(8);
        var announced = GetAnnounced();
        Assert.InRange(announced[^1], 100, 5 * 31);
        Assert.All(announced, tick => Assert.Equal(1, tick % 10));

        match.Pass(10);
        Assert.InRange(GetAnnounced()[^1], match.tick - 120, match.tick);

        // it has played a command that is too late for everyone else, and has to reload the match
        match.clients[1].Give(match.clients[1].Emotion(200));
        Assert.Equal(Reconnect, match.clients[1].Receive<SyncFailTO>(MessageName.onSyncFail).Single().warnLevel);
        Assert.DoesNotContain(match.clients[0].commands, command => command.header.playerIndex == 1);

        long[] GetAnnounced() => [.. match.clients[0].Receive<SyncedTill>(MessageName.onSyncedTill).Select(synced => synced.tick)];
    }

    [Fact]
    public void OnlyTheClientWithADifferentStateIsResynchronised()
    {
        var match = PlayRightly();
        var right = match.clients[1].getHash;
        match.clients[1].getHash = tick => right(tick) + 1;
        match.Pass(40);
        Assert.Empty(match.clients[0].Receive(MessageName.onSyncFail));
        var fails = match.clients[1].Receive<SyncFailTO>(MessageName.onSyncFail).ToArray();
        Assert.Equal([RestoreLight, RestoreRewind, Reconnect, CloseGame], fails.Take(4).Select(fail => fail.warnLevel));
        Assert.InRange(fails[0].reconnectTick, 200, 310);
    }

    /// <summary>
    /// After the server was frozen, everything that a client has done meanwhile is too late. The server's instruction to reconnect gets lost, since
    /// the client has already left that connection. So the next problem must start with the mildest instruction again.
    /// </summary>
    [Fact]
    public void ResynchronisationStartsMildlyAgainAfterALostReconnect()
    {
        var match = PlayRightly();
        var (left, right) = (match.clients[0], match.clients[0].getHash);
        left.Give(left.Emotion(match.tick - 200));
        Assert.Equal(Reconnect, left.Receive<SyncFailTO>(MessageName.onSyncFail).Single().warnLevel);

        var next = match.clients[0] = new(match, left.member) { getHash = tick => right(tick) + 1 };
        next.member.client = next;
        match.Pass(10);
        Assert.Equal(RestoreLight, next.Receive<SyncFailTO>(MessageName.onSyncFail).First().warnLevel);
    }

    /// <summary>
    /// Commands that a client has sent with a wrong clock are refused. So its match differs from the others', through no fault of the player.
    /// </summary>
    [Fact]
    public void ACorrectedClockAllowsAnotherResynchronisation()
    {
        var match = PlayRightly();
        var (late, right) = (match.clients[0], match.clients[0].getHash);
        late.Give(late.Emotion(match.tick + 200));
        late.getHash = tick => right(tick) + 1;
        match.Pass(30);
        Assert.Equal([Reconnect, Reconnect, CloseGame], late.Receive<SyncFailTO>(MessageName.onSyncFail).Take(3).Select(fail => fail.warnLevel));
    }

    [Fact]
    public void ReconnectedPlayerReceivesMissedAndOwnCommands()
    {
        var match = new TestMatch().Start();
        match.Pass(3);
        var (lost, other) = (match.clients[0], match.clients[1]);
        string[] given = [lost.Give(lost.Emotion(match.tick + 1)), other.Give(other.Emotion(match.tick + 1))];
        lost.heard.Clear();
        lost.member.LoseConnection();
        match.Pass(3);
        lost.member.client = lost;
        lost.Say(MessageName.MatchReconnect, new ReconnectTO { roomId = match.result.roomId });
        Assert.Equal(given, lost.Receive(MessageName.onNotifyGame).Take(2));
        Assert.Equal(MessageName.onSyncComplete, lost.heard[^1].func);
        match.Pass(3);
        Assert.Equal([ServerCommand.Disconnected, ServerCommand.Connected], other.commands.Skip(1).Select(command => command.methodName));

        lost.Say(MessageName.MatchReconnect, new ReconnectTO { roomId = 5 });
        Assert.NotEqual("", lost.Receive<SyncComplete>(MessageName.onSyncComplete).Last().error);
    }

    /// <summary>On a connection that loses packets the first messages take a while, which is no reason to send the player out again.</summary>
    [Fact]
    public void CommandsAfterAReconnectMayBeTwoSecondsLate()
    {
        var match = new TestMatch().Start();
        match.Pass(3);
        var back = match.clients[0];
        back.member.LoseConnection();
        match.Pass(12);
        back.isPlaying = false;
        back.member.client = back;
        back.Say(MessageName.MatchReconnect, new ReconnectTO { roomId = match.result.roomId });
        var order = back.Emotion(match.tick + 1);
        match.Pass(2);
        back.Give(order);
        Assert.Contains(match.clients[1].commands, command => command.header == order.header);
        Assert.Empty(back.Receive(MessageName.onSyncFail));
    }

    [Fact]
    public void DisconnectedPlayerLosesAfterAMinuteAndTheOpponentWins()
    {
        var match = new TestMatch().Start();
        match.Pass(3);
        match.clients[0].member.LoseConnection();
        match.Pass(59);
        Assert.DoesNotContain(match.clients[1].commands, command => command.methodName == ServerCommand.DefeatTimeout);
        match.Pass(6);
        match.clients[1].Say(MessageName.BattleResults, new BattleResultsTO());
        match.Pass(3);
        Assert.Equal([false, true], match.settled[match.clients[1].member].sides.Select(side => side.won));
        Assert.Single(match.clients[1].Receive(MessageName.onBattleResults));
        Assert.Equal(2, match.settled.Count);
        Assert.True(match.rules.isOver);
    }

    [Fact]
    public void ReconnectedPlayerIsNotDefeatedWhileCatchingUp()
    {
        var match = new TestMatch().Start();
        match.Pass(3);
        var late = match.clients[0];
        late.member.LoseConnection();
        match.Pass(58);
        late.member.client = late;
        late.isPlaying = false;
        late.Say(MessageName.MatchReconnect, new ReconnectTO { roomId = match.result.roomId });
        match.Pass(20);
        Assert.False(late.member.isFinished);
        match.Pass(15); // the client has never caught up
        Assert.True(late.member.isFinished);
    }

    [Fact]
    public void RepeatedReconnectsWithoutCatchingUpEndInDefeat()
    {
        var match = new TestMatch().Start();
        match.Pass(3);
        var absent = match.clients[0];
        absent.isPlaying = false;
        match.Pass(20);
        for (var i = 0; i < 4; i++)
        {
            absent.Say(MessageName.MatchReconnect, new ReconnectTO { roomId = match.result.roomId });
            match.Pass(25);
        }
        Assert.True(absent.member.isFinished);
    }

    [Fact]
    public void PlayerCanReconnectForTheResultsAfterTheMatchEnds()
    {
        var match = new TestMatch().Start();
        var (lost, other) = (match.clients[0], match.clients[1]);
        match.Pass(3);
        lost.member.LoseConnection();
        other.Give(Create(match.tick + 1, 1, 2, "OnPlayerSurrender_RPC"));
        other.Say(MessageName.BattleResults, new BattleResultsTO());
        match.Pass(50);
        Assert.Single(other.Receive(MessageName.onBattleResults));
        Assert.False(match.rules.isOver);

        lost.member.client = lost;
        lost.Say(MessageName.MatchReconnect, new ReconnectTO { roomId = match.result.roomId });
        lost.Say(MessageName.BattleResults, new BattleResultsTO { tick = match.tick });
        match.Pass(3);
        Assert.True(match.settled[lost.member].sides[0].won);
        Assert.Single(lost.Receive(MessageName.onBattleResults));
        Assert.True(match.rules.isOver);
    }

    /// <summary>The server judges only matches that count, or that somebody could want to watch again.</summary>
    [Theory]
    [InlineData(BattleType.Custom, 5, true)]
    [InlineData(BattleType.Custom, 60, false)]
    [InlineData(BattleType.Rating, 5, false)]
    public void ShortFriendlyMatchLeftByAllIsNotJudged(BattleType type, int seconds, bool isOver)
    {
        var match = new TestMatch();
        match.result.matcher = (int)type;
        match.Start().Pass(seconds);
        match.rules.OnLeft(match.clients[0].member);
        Assert.False(match.rules.isOver);
        match.rules.OnLeft(match.clients[1].member);
        Assert.Equal(isOver, match.rules.isOver);
    }

    /// <summary>Friends wait longer for a player whose game was closed. In ranked matches nobody has to.</summary>
    [Theory]
    [InlineData(BattleType.Custom, 170, 190)]
    [InlineData(BattleType.Rating, 50, 70)]
    public void APlayerWhoStaysAwayIsDefeated(BattleType type, int stillWaits, int hasLost)
    {
        var match = new TestMatch();
        match.result.matcher = (int)type;
        match.Start().Pass(3);
        var (lost, other) = (match.clients[0], match.clients[1]);
        lost.isPlaying = false;
        lost.member.LoseConnection();
        match.Pass(stillWaits);
        Assert.DoesNotContain(other.commands, command => command.methodName == ServerCommand.DefeatTimeout);
        match.Pass(hasLost - stillWaits);
        Assert.Contains(other.commands, command => command.methodName == ServerCommand.DefeatTimeout);
    }

    /// <summary>Otherwise players who repeatedly search and leave would fill the server's memory with matches that nobody plays.</summary>
    [Fact]
    public void ComputerPlayersLeaveWithTheLastPlayerAndTheMatchIsJudged()
    {
        var match = new TestMatch(peopleCount: 2, "maps/three-wells").Start();
        var (first, second, computers) = (match.clients[0], match.clients[1], match.clients[2]);
        match.Pass(1);
        match.rules.OnLeft(first.member);
        Assert.False(computers.isClosed);
        match.rules.OnLeft(second.member);
        Assert.True(computers.isClosed);
        match.Pass(3);
        Assert.True(match.rules.isOver);
        Assert.All([first, second], client => Assert.True(match.settled[client.member].sides[client.player].isDefeated));
    }

    /// <summary>Otherwise a player could win by keeping the server busy. Computer players are given up only if their client has crashed.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void SlowComputerPlayersAreNotDefeated(bool haveFailed)
    {
        var match = new TestMatch(peopleCount: 1).Start();
        var (person, computers) = (match.clients[0], match.clients[1]);
        match.Pass(3);
        computers.isPlaying = false;
        if (haveFailed) computers.member.LoseConnection();
        match.Pass(100);
        Assert.Contains(person.commands, command => command.methodName == ServerCommand.Disconnected);
        Assert.Equal(haveFailed, computers.member.isFinished);
    }

    [Fact]
    public void FalselyClaimedVictoryIsADefeat()
    {
        var match = new TestMatch().Start();
        match.Pass(3);
        match.clients[0].Say(MessageName.BattleResults, new BattleResultsTO { localStatus = VL2.Gameplay.Battle.Results.LocalStatus.Victory });
        match.Pass(8);
        var side = match.settled[match.clients[0].member].sides[0];
        Assert.Equal((false, true), (side.won, side.isDefeated));
        Assert.Equal(ServerCommand.DefeatTimeout, Assert.Single(match.clients[1].commands).methodName);
        Assert.False(match.rules.isOver);
        match.clients[0].isPlaying = false;
        match.clients[1].Say(MessageName.BattleResults, new BattleResultsTO());
        match.Pass(3);
        Assert.True(match.settled[match.clients[1].member].sides[1].won);
        Assert.True(match.rules.isOver);
    }

    [Fact]
    public void OnlyASinglePlayerCanPauseTheMatch()
    {
        var match = new TestMatch(peopleCount: 1).Start();
        var (person, computers) = (match.clients[0], match.clients[1]);
        match.Pass(3);
        person.Say(MessageName.SetClock, new ClockTO { gameStartTime = match.startTime, isPaused = true });
        Assert.True(computers.Receive<ClockTO>(MessageName.SetClock).Single().isPaused);
        foreach (var client in match.clients) client.isPlaying = false;
        match.Pass(600);
        Assert.Empty(person.commands);

        // the pause doesn't shorten the match, whatever the client says
        person.Say(MessageName.SetClock, new ClockTO());
        var moved = computers.Receive<ClockTO>(MessageName.SetClock).Last();
        Assert.False(moved.isPaused);
        Assert.InRange(moved.gameStartTime, match.startTime + 599_000, match.startTime + 601_000);

        var shared = new TestMatch(peopleCount: 2, "maps/three-wells").Start();
        shared.clients[0].Say(MessageName.SetClock, new ClockTO { isPaused = true });
        Assert.All(shared.clients, client => Assert.Empty(client.Receive(MessageName.SetClock)));
    }

    /// <param name="step">By how many milliseconds each request tries to advance the match.</param>
    [Theory]
    [InlineData(900, false)]
    [InlineData(900, true)]
    [InlineData(1_000_000, false)]
    public void ASinglePlayerCantSpeedUpTheMatchClock(long step, bool pauses)
    {
        var match = new TestMatch(peopleCount: 1).Start();
        var (person, computers) = (match.clients[0], match.clients[1]);
        var start = match.startTime;
        for (var i = 0; i < 100; i++)
        {
            if (pauses) person.Say(MessageName.SetClock, new ClockTO { gameStartTime = start - step, isPaused = true });
            person.Say(MessageName.SetClock, new ClockTO { gameStartTime = start - step });
            start = computers.Receive<ClockTO>(MessageName.SetClock).Last().gameStartTime;
        }
        Assert.Equal(match.startTime - 1000, start);
    }

    /// <summary>
    /// The server's command that defeats a player who leaves would be dated long before the tick that the referee has reached, and so never be
    /// executed.
    /// </summary>
    [Fact]
    public void ASinglePlayerCantAvoidADefeatByChangingTheClock()
    {
        var match = new TestMatch(peopleCount: 1).Start();
        var person = match.clients[0];
        person.getHash = _ => 1; // makes the referee check who is right
        match.Pass(30);
        for (var i = 0; i < 30; i++) person.Say(MessageName.SetClock, new ClockTO { gameStartTime = long.MaxValue, isPaused = true });
        match.rules.OnLeft(person.member);
        match.Pass(10);
        Assert.True(match.settled[person.member].sides[0].isDefeated);
    }

    private static NetworkPackage Create(long tick, byte player, ushort target, string name, params object[] arguments)
        => new(new(tick, player, 0), NetworkGroup.Players, target, name, arguments);

    /// <summary>Starts a match in which all clients have the same state, until a test changes one.</summary>
    private static TestMatch PlayRightly()
    {
        var match = new TestMatch().Start();
        foreach (var client in match.clients)
        {
            var referee = new MatchReferee(SeededMatch.records, match.result);
            client.getHash = tick => referee.PlayUntil(tick, []).Result.stateHash;
        }
        match.Pass(10);
        return match;
    }
}
