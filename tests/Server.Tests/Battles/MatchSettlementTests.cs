/*
 * Plays short matches and checks what their settlement leaves behind: rewards for the players, a
 * record in the history and commands from which the match can be replayed. In the settlement tests
 * a referee or a live match first produces a standing, which is then passed to
 * MatchSettlement.Settle together with a person's id, and the answer is a list of messages. The
 * later tests reach the same result through a running match or through a session, where a client
 * only exchanges messages with the server. The people share one server on top of a memory store,
 * so what is settled for Ann can be read by the others, and setting isFull on that store makes
 * saving impossible for a while.
 */
using Server.Battles;
using Server.Battles.Judging;
using Server.Store;
using Server.Tests.Battles.Played;
using Server.Tests.People;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Network;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles;

public sealed class MatchSettlementTests
{
    /// <summary>
    /// The test framework creates a new instance of the class for each test case, so gold, history
    /// and matches from one case can't reach another.
    /// </summary>
    private readonly MemoryStore store = new();
    private readonly PlayerSimulation ann, bob, passerBy;

    public MatchSettlementTests()
    {
        // Ann has to come first: the other two are created from her, and the tests read their
        // records through her server.
        ann = new(store: store);
        (bob, passerBy) = (new(ann), new(ann));
    }

    [Fact]
    public async Task SettlementPaysRewardsOnceAndPublishesTheReplay()
    {
        var live = new LiveMatch("maps/two-fords", 3, ann.player.id, bob.player.id); // both attack, since passive players get nothing
        var (match, standing) = (live.result, await live.PlayToTheEnd());
        var settlement = new MatchSettlement(ann.player.server, match);
        var before = (ann[Currency.Gold], bob[Currency.Gold]);
        // Ann's settlement is requested twice and at the same time as Bob's, so a second payment
        // would show in the gold compared below.
        var answers = await Task.WhenAll(settlement.Settle(bob.player.id, standing), settlement.Settle(ann.player.id, standing),
            settlement.Settle(ann.player.id, standing));
        var (wonByAnn, record) = (standing.sides[0].won, Read<HistoryListTO.HistoryItem>(answers[0], MessageName.onBattleResults));

        // The winner gains 20 gold and the loser 10. If Ann wins, she must have exactly 20 more
        // than before, although she was settled twice.
        Assert.Equal((before.Item1 + (wonByAnn ? 20 : 10), before.Item2 + (wonByAnn ? 10 : 20)), (ann[Currency.Gold], bob[Currency.Gold]));
        Assert.Equal(wonByAnn ? 50 : 40, Read<BattleDropTO>(answers[1], MessageName.onBattleDrop).experience);
        Assert.Equal(standing.sides.Select(side => side.won), record.players!.Select(player => player.win));
        Assert.Equal([1, 2], record.players!.Select(player => player.position).Order());
        Assert.Equal(12, record.players!.Single(player => player.win).heroScore);
        // The attacks counted in the match must also arrive in the stored player record, which is
        // indexed by the number of the statistic. The two are equal only because this is Ann's
        // first match on a new store.
        Assert.Equal(standing.sides[0].counts.Get(PlayerStatistic.Key.AttackCount),
            ann.player.server.players.Read(ann.player.id).GetBlocking()!.counts[(int)PlayerStatistic.Key.AttackCount]);

        // Somebody who didn't play asks here, so the history, the single match and its commands
        // must be readable for others, with the same content the players received.
        var own = Assert.Single(passerBy.player.Call(Calls.Matches.GetHistory, new IdTO { id = ann.player.id }).list!);
        Assert.Equal(JSON.Serialize(record), JSON.Serialize(own));
        Assert.Equal(JSON.Serialize(record), JSON.Serialize(passerBy.player.Call(Calls.Matches.GetMatch, new IdTO { id = match.roomId })));
        Assert.Equal(match.roomId, Assert.Single(passerBy.player.Call(Calls.Matches.GetBestMatches).list!).matchId);
        var replayData = passerBy.player.Call(Calls.Matches.GetCommands, new IdTO { id = match.roomId }).ToScript();
        // The replay is built only from what the server hands out. Loading and starting must come
        // before the commands are played, and an equal full hash shows that the stored commands
        // lead to the same final state.
        var replay = new Battle(SeededMatch.records.Create(replayData) with { mode = Battle.Mode.Replay });
        replay.Load();
        replay.Start();
        replayData.PlayIn(replay);
        Assert.Equal(standing.fullHash, replay.currentState.GetFullHash());
        Assert.Equal(ErrorCode.NOT_FOUND, passerBy.player.Fail(Calls.Matches.GetCommands, new IdTO { id = 2 }));
    }

    /// <summary>The others continue, and the player who was out first can watch the whole match when it is over.</summary>
    [Fact]
    public async Task ABeatenPlayerGetsTheRewardsAtOnce()
    {
        var match = SeededMatch.Create("maps/three-wells", 4, ann.player.id, bob.player.id);
        var (referee, settlement) = (new MatchReferee(SeededMatch.records, match), new MatchSettlement(ann.player.server, match));
        // Without an attack of her own Ann would count as passive and get nothing. The attack at
        // tick 50 comes long before her defeat at tick 1900.
        var attack = new NetworkPackage(new(50, 0, 0), NetworkGroup.Players, 1, "MoveUnits_RPC", [new List<int> { 0 }, new List<int> { 5 }, 1]);
        var standing = await referee.PlayUntil(2000, [attack, ServerCommand.Create(ServerCommand.DefeatTimeout, player: 0, tick: 1900, order: 1)]);
        Assert.Equal(40, Read<BattleDropTO>(await settlement.Settle(ann.player.id, standing), MessageName.onBattleDrop).experience);
        // Ann already has her reward, but the match is still running for the others, so there must
        // be no record of it yet.
        Assert.Null(ann.player.server.history.Find(match.roomId, "").GetBlocking());

        // The same referee goes on from tick 2000, so only the new command is passed. Bob's defeat
        // at tick 2900 leaves the third side as the winner, which makes the positions 3, 2 and 1.
        standing = await referee.PlayUntil(3000, [ServerCommand.Create(ServerCommand.DefeatTimeout, player: 1, tick: 2900, order: 1)]);
        var record = Read<HistoryListTO.HistoryItem>(await settlement.Settle(bob.player.id, standing), MessageName.onBattleResults);
        Assert.Equal([(3, false), (2, false), (1, true)], record.players!.Select(player => (player.position, player.win)));
        Assert.Equal(match.roomId, Assert.Single(ann.player.server.history.Of(ann.player.id).GetBlocking()).matchId);
    }

    /// <summary>For a whole day two friends take turns at giving up as soon as it counts, or after playing badly for some minutes.</summary>
    [Theory]
    [InlineData(63, 0)]
    [InlineData(190, 3)]
    public async Task WinTradingBringsLessThanTenNormalMatches(int seconds, int attacks)
    {
        PlayerSimulation[] all = [ann, bob, passerBy];
        ann.Open(FeatureId.PlayerLevel);
        foreach (var simulation in all) simulation.Change(person => person.experience = 5000); // otherwise a new level would count, too
        // The counts are taken after the experience was changed, otherwise that change would look
        // like a gain.
        var before = Array.ConvertAll(all, Count);
        for (var number = 1; number <= 16; number++)
        {
            var match = SeededMatch.Create("maps/two-fords", number, ann.player.id, bob.player.id);
            // The winner alternates with the match number: number 1 gives winner 1 (Bob) and loser
            // 0 (Ann), number 2 the reverse, so that after 16 matches both have won 8 times. The
            // end is converted from seconds to ticks, because commands are timed in ticks.
            var (winner, loser, end) = ((byte)(number % 2), (byte)(1 - number % 2), seconds * 1000 / Module.ONE_TICK_TIME_MS);
            // With 0 attacks the range is empty and the loser does nothing. With 3, the loser
            // attacks targets 1, 2 and 3 at ticks 1000, 2000 and 3000.
            var resistance = Enumerable.Range(1, attacks).Select(target => Attack(loser, target));
            var standing = await new MatchReferee(SeededMatch.records, match)
                .PlayUntil(end + 100, [Attack(winner, 1), .. resistance, ServerCommand.Create(ServerCommand.DefeatTimeout, loser, end, 1)]);
            // This makes sure that the commands had their effect. If the loser's attacks were
            // ignored, the second case would only repeat the first one with a longer match.
            Assert.Equal((true, attacks), (standing.sides[winner].won, (int)standing.sides[loser].counts.Get(PlayerStatistic.Key.AttackCount)));
            await new MatchSettlement(ann.player.server, match).Settle(ann.player.id, standing);
        }
        // The measure for comparison is ten matches of the third player, who wins the five with an
        // even number.
        for (var match = 0; match < 10; match++) passerBy.Play(won: match % 2 == 0);
        int[][] gains = [.. all.Select((simulation, i) => Count(simulation).Zip(before[i], (now, then) => now - then).ToArray())];
        // The gains of both friends are added up for each kind of reward, and the sum must stay at
        // least 1 below what the honest player got. Checking the kinds separately prevents a small
        // gain in one from hiding a large one in another.
        Assert.All(gains[2].Select((gain, i) => (both: gains[0][i] + gains[1][i], gain)), kind => Assert.InRange(kind.both, 0, kind.gain - 1));

        // from a player's first building to a neutral one beside it
        static NetworkPackage Attack(byte player, int target) => new(new(1000 * target, player, (ushort)target), NetworkGroup.Players,
            (ushort)(player + 1), "MoveUnits_RPC", [new List<int> { 6 * player }, new List<int> { 6 * player + target }, 1]);

        // The order of the values only has to be the same in both calls, since gains are compared
        // by index. The var pattern matches any value and is used to read the profile once for
        // several entries.
        static int[] Count(PlayerSimulation simulation) => simulation.profile is var profile
            ? [simulation[Currency.Gold], profile.exp, profile.heroes![0].eloRating, profile.cargoes!.Length, profile.challenges!.items![0].points]
            : [];
    }

    /// <summary>Saving can take any time: the match doesn't wait for it, and nobody gets a reward twice.</summary>
    [Fact]
    public async Task RewardsThatCantBeSavedAreTriedAgain()
    {
        var live = new LiveMatch("maps/two-fords", 3, ann.player.id, bob.player.id);
        var (standing, settlement) = (await live.PlayToTheEnd(), new MatchSettlement(ann.player.server, live.result));
        var before = ann[Currency.Gold] + bob[Currency.Gold];
        store.isFull = true;
        // ToArray starts both settlements now and only once. A lazy sequence would call Settle
        // again whenever it is enumerated.
        var answers = new[] { ann, bob }.Select(simulation => settlement.Settle(simulation.player.id, standing)).ToArray();
        await Task.Delay(100);
        // While the store is full, the answers have to stay open instead of failing or reporting
        // rewards that aren't saved.
        Assert.DoesNotContain(answers, answer => answer.IsCompleted);
        store.isFull = false;
        Assert.All(await Task.WhenAll(answers), answer => Assert.Equal(2, answer.Length));
        // Settling again after the success must give the same answer as before, yet the gold below
        // rises only by 20 + 10 = 30 for the two together.
        for (var i = 0; i < 2; i++)
            Assert.Equal(standing.sides[0].won ? 50 : 40,
                Read<BattleDropTO>(await settlement.Settle(ann.player.id, standing), MessageName.onBattleDrop).experience);
        Assert.Equal(before + 30, ann[Currency.Gold] + bob[Currency.Gold]);
        Assert.Equal(live.result.roomId, Assert.Single(ann.player.server.history.Of(bob.player.id).GetBlocking()).matchId);
    }

    /// <summary>
    /// Otherwise a player could pause before a defeat until an event is over. But a match can't begin after its end: in that case the clock was
    /// corrected.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public async Task PausedMatchCountsForTheDayOfItsStart(int days)
    {
        var match = SeededMatch.Create("maps/two-fords", 3, ann.player.id, bob.player.id);
        var (settlement, begin) = (new MatchSettlement(ann.player.server, match), ann.now);
        // Begin has to be called before the clock is moved, because it fixes the start that the
        // record is expected to show.
        settlement.Begin();
        ann.PassDays(days);
        var standing = await new MatchReferee(SeededMatch.records, match)
            .PlayUntil(200, [ServerCommand.Create(ServerCommand.DefeatTimeout, player: 0, tick: 100, order: 1)]);
        var record = Read<HistoryListTO.HistoryItem>(await settlement.Settle(ann.player.id, standing), MessageName.onBattleResults);
        // One day forward, the record keeps the start that was noted. One day back, that start
        // would lie after the end, so it is calculated as the present time minus the length of the
        // match. In both cases the length stays below 60,000, so the moved clock doesn't count as
        // playing time.
        Assert.Equal((days > 0 ? begin : ann.now - record.GetTime(), true), (record.startBattleTime, record.GetTime() < 60_000));
    }

    /// <summary>
    /// The task of Add is deliberately not awaited while the store is full: it can finish only
    /// after isFull is reset, and awaiting it earlier would block the test. Once it has finished,
    /// the match must be found in the store.
    /// </summary>
    [Fact]
    public async Task MatchRecordIsSavedWhenTheStoreRecovers()
    {
        store.isFull = true;
        var recording = ann.player.server.history.Add(new() { matchId = 5, players = [] }, new());
        Assert.Null(await store.FindMatch(5));
        store.isFull = false;
        await recording;
        Assert.NotNull(await store.FindMatch(5));
    }

    /// <summary>
    /// Ann surrenders at tick 1 and the server is disposed right afterwards, with nobody asking for
    /// a settlement. The record is read without waiting, so Dispose itself must have finished the
    /// saving before it returns.
    /// </summary>
    [Fact]
    public void DecidedMatchIsSettledWhenTheServerStops()
    {
        var (server, match) = (ann.player.server, SeededMatch.Create("maps/two-fords", 5, ann.player.id, bob.player.id));
        var members = Array.ConvertAll(new[] { ann, bob },
            simulation => new MatchMember { person = simulation.player.id, players = [(byte)(simulation == ann ? 0 : 1)] });
        var room = new RunningMatch(server.matches, match, members);
        foreach (var member in members) room.Enter(member, new SilentClient());
        room.Open();
        // Both members report that loading is complete before the first command is sent, just as
        // real clients do.
        foreach (var member in members)
            room.Receive(member, new(MessageName.SetProgress, JSON.Serialize(new SetProgressData { value = 1, completed = true })));
        var surrender = new NetworkPackage(new(1, 0, 0), NetworkGroup.Players, 1, "OnPlayerSurrender_RPC", []);
        room.Receive(members[0], new(MessageName.NotifyGame, Convert.ToHexStringLower(NetworkRPC.Serialize(surrender))));
        server.Dispose();
        Assert.Equal([false, true], Assert.Single(server.history.Of(bob.player.id).GetBlocking()).players!.Select(player => player.win));
    }

    /// <summary>
    /// The match refers to a map id for which no judgement is possible. The room must still reach
    /// its end without an exception, since awaiting the task would throw it here, and the time
    /// limit turns a room that never ends into a failed test.
    /// </summary>
    [Fact]
    public async Task MatchThatCannotBeJudgedClosesItsConnections()
    {
        var match = SeededMatch.Create("maps/two-fords", 6, ann.player.id) with { mapId = 12345 };
        var (member, client) = (new MatchMember { person = ann.player.id, players = [0] }, new SilentClient());
        var room = new RunningMatch(ann.player.server.matches, match, [member]);
        room.Enter(member, client);
        room.End();
        await room.ended.WaitAsync(TestTimeout.Longest);
        Assert.True(client.isClosed);
    }

    /// <summary>The complete way of a player whose client only lies, in a match without other people.</summary>
    [Fact]
    public async Task AClientThatClaimsAVictoryGetsNone()
    {
        ann.Change(person => person.heroes[0].eloRating = 100);
        var (matches, client) = (ann.player.server.matches, new LyingClient());
        client.session = matches.Enter(matches.OpenTicket(ann.player.id), client)!;
        // From here on the client drives the match by itself: it answers each message of the
        // server on its way through matching, loading and playing, until the record arrives.
        client.Say(MessageName.Match, new Matching.Parameters { exact = RulesHash.Current });
        var (record, drop) = (await client.record.Task.WaitAsync(TestTimeout.Longest), await client.drop.Task);
        // The claimed victory has no influence: the record shows a defeat, and the drop takes 4
        // cups and contains neither experience nor a chest.
        Assert.Equal((false, -4), (record.players!.Single(player => player.userInfo!.userId == ann.player.id).win, drop.ratingProgress.totalCups));
        Assert.Equal((0, null), (drop.experience, drop.slotChest));
    }

    /// <summary>
    /// Single throws if the message is missing or was sent twice, so each reading also checks that
    /// there is exactly one message of that name.
    /// </summary>
    private static T Read<T>(Message[] answer, string name) => JSON.Deserialize<T>(answer.Single(message => message.func == name).msg)!;

    /// <summary>
    /// Takes part without reacting to anything, and only remembers whether the server closed the
    /// connection.
    /// </summary>
    private sealed class SilentClient : IClient
    {
        public bool isClosed { get; private set; }

        void IClient.Send(Message message) { }

        void IClient.Close() => isClosed = true;
    }

    /// <summary>
    /// Goes through the usual steps before a match, then claims a victory without having played.
    /// The two completion sources hand the results from the answering threads to the waiting test.
    /// </summary>
    private sealed class LyingClient : IClient
    {
        public readonly TaskCompletionSource<HistoryListTO.HistoryItem> record = new();
        public readonly TaskCompletionSource<BattleDropTO> drop = new();
        public Session? session;

        public void Say<T>(string name, T record) => session!.Receive(this, new(name, JSON.Serialize(record)));

        /// <summary>Answers on another thread, since the server may still be busy while it sends.</summary>
        void IClient.Send(Message message) => Task.Run(() => Answer(message));

        void IClient.Close() { }

        private void Answer(Message message)
        {
            switch (message.func)
            {
                case MessageName.onReadyToCountdown: Say(MessageName.Ready, ""); break;
                case MessageName.onReady: Say(MessageName.SetProgress, new SetProgressData { value = 1, completed = true }); break;
                case MessageName.onProgressReady:
                    Say(MessageName.BattleResults, new BattleResultsTO { localStatus = Battle.Results.LocalStatus.Victory });
                    Say(MessageName.Ping, new PingTO());
                    break;
                // Each answer to a ping leads to the next ping, with an impossible tick and a
                // pause of 100 ms to keep the exchange slow. The condition ends this loop as soon
                // as the record is there.
                case MessageName.onPing when !record.Task.IsCompleted:
                    Thread.Sleep(100);
                    Say(MessageName.Ping, new PingTO { tick = int.MaxValue });
                    break;
                // TrySetResult ignores a repeated message, where SetResult would throw.
                case MessageName.onBattleDrop: drop.TrySetResult(JSON.Deserialize<BattleDropTO>(message.msg)!); break;
                case MessageName.onBattleResults: record.TrySetResult(JSON.Deserialize<HistoryListTO.HistoryItem>(message.msg)!); break;
            }
        }
    }
}
