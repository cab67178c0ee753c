using Server.Battles;
using Server.Store;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Packs;
using VL2.ServerApi;

namespace Server.Tests.Battles.Rooms;

/// <summary>Tests the way from a room into a match, and back.</summary>
[Collection(nameof(NonParallelTests))]
public sealed class RoomMatchTests : IDisposable
{
    private readonly GameServer game = new(TestStore.Open(), records: SeededMatch.records);

    public void Dispose() => game.Dispose();

    [Fact]
    public void RoomMembersReturnAfterAMatchAndCanPlayAgain()
    {
        var (ann, bob) = (new RoomPlayer(game, "Ann"), new RoomPlayer(game, "Bob"));
        ann.Create(SeededMatch.Create("maps/market-cross", 1).mapId).InviteBot(AIComplexity.Hard, slotIndex: 2);
        var neighbour = SeededMatch.records.Get<BotFriendInfo>(info => info.aiComplexity == AIComplexity.Normal).First();
        ann.room!.InviteBot(neighbour, slotIndex: 3);
        bob.Join(ann.room.id);
        var before = game.players.Read(bob.id).GetBlocking()!.version;
        for (var match = 1; match <= 2; match++)
        {
            ann.room.SetReady(true);
            if (match == 2) Pass(() => bob.isAskedAgain); // while he may still be looking at the result of the first match
            bob.room!.SetReady(true);
            Pass(() => ann.isPlaying && bob.isPlaying);
            Assert.True(bob.battle!.setup.matchingResult.isAmongFriends); // friends get a shorter countdown
            Assert.NotEqual(0, ann.room.matchingResult.room!.matchId);
            var (hard, normal) = (bob.battle.players.players[2], bob.battle.players.players[3]);
            Assert.Equal((AIComplexity.Hard, AIComplexity.Normal), (hard.aiComplexityInfo!.complexity, normal.aiComplexityInfo!.complexity));
            Assert.Equal(ann.room.matchingResult.connectedPlayers[2].user.name, hard.userInfo!.name);
            Assert.Equal(neighbour.skills.Select(card => card.header!.clientId), normal.userInfo!.hero.skills!.Select(card => card.clientId));

            ann.GiveUp();
            bob.GiveUp();
            Pass(() => ann.Listen().room!.matchingResult.room!.matchId == 0 && bob.Listen().room!.matchingResult.room!.matchId == 0);
            Assert.Equal([ann.id, bob.id], bob.room.matchingResult.connectedPlayers.Take(2).Select(seat => seat.user.id));
            Assert.Equal(match, game.history.Of(bob.id).GetBlocking().Length);
        }
        Assert.Equal(before, game.players.Read(bob.id).GetBlocking()!.version); // a match among friends gives no rewards

        void Pass(Func<bool> condition) => Wait(condition, ann, bob);
    }

    /// <summary>Otherwise their game would offer them to watch that match until it opens.</summary>
    [Fact]
    public void ARoomKnowsWhoPlaysAsSoonAsTheirMatchBegins()
    {
        var ann = new RoomPlayer(game, "Ann");
        ann.Create().InviteBot(AIComplexity.Easy, slotIndex: 1);
        bool? isFighting = null;
        ann.room!.onUpdate += () =>
        {
            if (ann.room.matchingResult is { room.matchId: not 0 } state) isFighting ??= state.connectedPlayers[0].custom!.isFighting;
        };
        ann.room.SetReady(true);
        Wait(() => isFighting != null, ann);
        Assert.True(isFighting);
    }

    [Fact]
    public void GuestsPlayOnlyAtTheMachineWhereTheySit()
    {
        var (ann, bob) = (new RoomPlayer(game, "Ann"), new RoomPlayer(game, "Bob"));
        ann.Create(SeededMatch.Create("maps/market-cross", 1).mapId).SetGuests(2);
        bob.Join(ann.room!.id);
        ann.room.InviteBot(AIComplexity.Easy, slotIndex: 3);
        ann.room.SetReady(true);
        bob.room!.SetReady(true);
        Wait(() => ann.isPlaying && bob.isPlaying, ann, bob);
        Assert.Equal([ann.id, LocalGuestId.Of(ann.id, 1)], FindPeople(ann));
        Assert.Equal([bob.id], FindPeople(bob));

        static IEnumerable<long> FindPeople(RoomPlayer machine) => machine.battle!.players.localPlayers.Select(player => player.userInfo!.id);
    }

    [Fact]
    public void RoomPlaysOnTheMapUploadedByItsHost()
    {
        var (ann, bob) = (new RoomPlayer(game, "Ann"), new RoomPlayer(game, "Bob"));
        bob.Join(ann.Create().id);
        var (first, second) = (Pack("Three Hills"), Pack("Four Hills"));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, bob.player.Fail(Calls.Matches.UploadMap, CreateRequest(first.ToBytes())));
        Assert.Equal(ErrorCode.BAD_REQUEST, ann.player.Fail(Calls.Matches.UploadMap, CreateRequest(first.ToBytes()[..^9])));
        ann.player.Do(Calls.Matches.UploadMap, CreateRequest(first.ToBytes()));
        Pass(() => bob.Listen().room!.matchingResult.pack == first.mark);
        var given = bob.player.Call(Calls.Matches.GetMap, new MapPackTO { mark = first.mark }).pack!;
        Assert.Equal(first.text, MapPack.Read(Convert.FromBase64String(given)).text);

        ann.room!.SetReady(true);
        bob.room!.SetReady(true);
        Pass(() => ann.isPlaying && bob.isPlaying);
        ann.player.Do(Calls.Matches.UploadMap, CreateRequest(second.ToBytes())); // for the next match
        GC.Collect(); // the server itself must keep the first map
        Assert.Equal("Three Hills", bob.battle!.mapHeader.title.key);
        Assert.Equal(AIComplexity.Easy, bob.battle.setup.matchingParameters.aiComplexity); // as for all beginners
        ann.GiveUp();
        Pass(() => game.history.Of(bob.id).GetBlocking().Length == 1);
        var match = game.history.Of(bob.id).GetBlocking()[0];
        Assert.Equal((first.mark, true), (match.pack, match.players!.Single(player => player.userInfo!.userId == bob.id).win));
        Assert.Equal(first.mark, MapPack.Read(Convert.FromBase64String(game.history.FindGame(match.matchId, "").GetBlocking()!.pack!)).mark);
        Pass(() => ann.Listen().room!.matchingResult.room!.winners is [var winner] && winner == bob.id); // a player who left early doesn't know it

        void Pass(Func<bool> condition) => Wait(condition, ann, bob);
    }

    /// <summary>Servers paint nothing, but players on such a land would wait for its picture.</summary>
    [Fact]
    public void UploadedMapWithTooCostlyLandIsRefused()
    {
        var maps = MatchRecords.LoadFor(null, new UploadedMapCheck(null).Check).packs!;
        Assert.NotNull(maps.Add(WithRiver(places: 10)));
        Assert.Throws<InvalidDataException>(() => maps.Add(WithRiver(places: 1990)));

        static byte[] WithRiver(int places)
        {
            var river = string.Join(',', Enumerable.Range(0, places).Select(i => $"[{i * 37 % 400}, {i * 91 % 400}]"));
            var land = $$"""{ "class": "MapScenery", "style": "scenery/styles/snow", "water": [{ "points": [{{river}}], "width": 30 }] }""";
            return new MapPack(Pack("River").text.Replace("\"mapData\": {", $"\"mapData\": {{ \"frontObjectSource\": {land},"), []).ToBytes();
        }
    }

    [Fact]
    public async Task MapUploadsAreProcessedFairlyBetweenAddresses()
    {
        var maps = new SlowMaps();
        var records = new MatchRecords(new(SeededMatch.records.Get<DatabaseItemBase>(), isForEverybody: true), packs: maps);
        using var game = new GameServer(TestStore.Open(), records: records);
        Task[] brought = [.. new[] { "here", "here", "there" }.Select(Bring)];
        maps.mayBegin.Set();
        await Task.WhenAll(brought);
        Assert.Equal([0, 2, 1], maps.read);

        Task Bring(string address, int number)
        {
            var host = new RoomPlayer(game, $"Host {number}");
            host.Create();
            game.matches.OpenTicket(host.id, address);
            return game.matches.customRooms.UploadMap(host.id, CreateRequest([(byte)number]));
        }
    }

    /// <summary>The server detects such a map even without computer players. The match has neither winners nor losers.</summary>
    [Fact]
    public void MatchOnATooCostlyMapIsAbortedForAll()
    {
        var (ann, bob) = (new RoomPlayer(game, "Ann"), new RoomPlayer(game, "Bob"));
        var worked = 0;
        game.matches.getWorkTime = () => Interlocked.Increment(ref worked) * CpuTimeBudget.AtOnce / 10;
        bob.Join(ann.Create().id);
        ann.player.Do(Calls.Matches.UploadMap, CreateRequest(Pack("Three Hills").ToBytes()));
        Wait(() => bob.Listen().room!.matchingResult.pack != null, ann, bob);
        ann.room!.SetReady(true);
        bob.room!.SetReady(true);
        Wait(() => ann.isPlaying && bob.isPlaying, ann, bob);
        Wait(() => ann.battle!.isQuitCalled && bob.battle!.isQuitCalled, ann, bob);
        Assert.All([ann, bob], player => Assert.Equal(MultiplayerSession.AbortReason.Overload, player.battle!.session.abortReason));
        Wait(() => game.matches.customRooms.FindRoomOf(ann.id)!.matchId == 0);
        Assert.Empty(game.history.Of(ann.id).GetBlocking());
    }

    [Fact]
    public async Task TournamentHasEqualCardLevelsAndNoArtifacts()
    {
        var ann = new RoomPlayer(game, "Ann");
        var gear = SeededMatch.records.gear.all;
        WornItem[] worn = [new(gear.OfType<ArtifactInfo>().First().clientId, 0, 0), new(gear.First(item => item is not ArtifactInfo).clientId, 3, 0)];
        await game.players.Change(ann.id, null, person =>
        {
            person.heroes[0].gear = [.. worn];
            return Task.FromResult("");
        });
        ann.Create().InviteBot(AIComplexity.Normal, slotIndex: 1);
        ann.room!.UseTournamentConfig(true);
        ann.room.SetReady(true);
        Wait(() => ann.isPlaying, ann);
        var heroes = Array.ConvertAll(ann.battle!.players.players, player => player.userInfo!.hero);
        Assert.All(heroes.SelectMany(hero => hero.skills!), card => Assert.Equal(4, card.level));
        Assert.Equal([worn[1]], heroes[0].gear);
    }

    private static MapPackTO CreateRequest(byte[] pack)
        => new() { pack = Convert.ToBase64String(pack), mode = (int)Mode.FFA, winMode = (int)ModType.Conquest };

    private static MapPack Pack(string title)
    {
        var map = DataAsset.Instantiate(SeededMatch.records.FindMap(SeededMatch.Create("maps/two-fords", 1).mapId)!);
        (map.id, map.mapId, map.title) = (100_001, 100_001, title);
        return new(RecordWriter.Write(map), []);
    }

    private static void Wait(Func<bool> condition, params RoomPlayer[] players) => Assert.True(SpinWait.SpinUntil(() =>
    {
        foreach (var player in players) player.Update();
        Thread.Sleep(5);
        return condition();
    }, TestTimeout.Longest));

    /// <summary>Maps whose check takes as long as the test wants.</summary>
    private sealed class SlowMaps : IPackedMaps
    {
        public readonly ManualResetEventSlim mayBegin = new();
        public readonly List<int> read = [];

        public MapHeader? Find(string mark) => null;

        public MapHeader Add(byte[] pack)
        {
            mayBegin.Wait();
            read.Add(pack[0]);
            return SeededMatch.records.Get<MapHeader>().First();
        }
    }
}
