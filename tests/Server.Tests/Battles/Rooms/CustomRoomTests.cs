using Server.Battles;
using Server.Store;
using Server.Tests.Battles.Matchmaking;
using Server.Tests.Battles.Played;
using Server.Tests.Machines;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.ServerApi;

namespace Server.Tests.Battles.Rooms;

/// <summary>Tests what people can do in rooms, and what they can't.</summary>
public sealed class CustomRoomTests : IDisposable
{
    private readonly ManualTime time = new();
    private readonly MemoryStore store = new();
    private readonly InProcessServers otherServers = new([]);
    private readonly GameServer game;
    private readonly MatchServer server;

    /// <summary>Milliseconds between two actions of a person. Only modified games are faster.</summary>
    private long pause = 200;

    public CustomRoomTests()
    {
        var now = 0L;
        game = new(store, new SimulatedClock(() => now += pause), records: SeededMatch.records, otherServers: otherServers);
        server = new(game, time);
    }

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    [Fact]
    public void RoomChangesReachEveryMemberInOrder()
    {
        var (ann, bob) = Meet();
        var seen = new List<(ModType, bool, int)>();
        bob.room!.onUpdate += () =>
            seen.Add((bob.room.matchingResult.winMode, bob.room.matchingResult.useCustomTournamentConfig, CountComputers(bob)));
        var map = FindMap(seats: 4, Mode.COOP);
        ann.room!.SetMap(map.mapId, Mode.COOP, ModType.TimeMod);
        ann.room.UseTournamentConfig(true);
        ann.room.InviteBot(AIComplexity.Hard, slotIndex: 2);
        ann.room.InviteBot(AIComplexity.Easy, slotIndex: 3);
        bob.Listen();
        Assert.Equal([(ModType.TimeMod, false, 0), (ModType.TimeMod, true, 0), (ModType.TimeMod, true, 1), (ModType.TimeMod, true, 2)], seen);
        Assert.Equal(JSON.Serialize(ann.state), JSON.Serialize(bob.state));
        Assert.Equal((map.mapId, Mode.COOP, ann.id), (bob.state.mapId, bob.state.mode, bob.state.gameOwnerId));
        Assert.Equal([AIComplexity.Any, AIComplexity.Any, AIComplexity.Hard, AIComplexity.Easy],
            bob.state.connectedPlayers.Select(seat => seat.custom!.complexity));
        Assert.Equal(4, bob.state.connectedPlayers.Select(seat => seat.user.name).Distinct().Count());
    }

    [Fact]
    public void ChangingComputerPlayerDifficultyKeepsItsIdentity()
    {
        var ann = Enter("Ann");
        ann.Create(FindMap(seats: 4, Mode.FFA).mapId).InviteBot(AIComplexity.Easy, slotIndex: 2);
        var before = ann.state.connectedPlayers[2].user;
        ann.room!.InviteBot(AIComplexity.Hard, slotIndex: 2);
        var after = ann.state.connectedPlayers[2];
        Assert.Equal((before.id, before.name, before.hero.clientId, AIComplexity.Hard),
            (after.user.id, after.user.name, after.user.hero.clientId, after.custom!.complexity));
    }

    /// <summary>Changes that the records don't allow, or that affect other people, are ignored, whatever a client sends.</summary>
    [Fact]
    public void ClientsCantChangeSettingsOfOthersInARoom()
    {
        var (ann, bob) = Meet();
        var eve = Enter("Eve");
        eve.Join(ann.room!.id, watches: true);
        var before = JSON.Serialize(ann.state);
        foreach (var room in new[] { bob.room!, eve.room! })
        {
            room.SetMap(FindMap(seats: 4, Mode.FFA).mapId, Mode.FFA, ModType.Conquest);
            room.UpdateSpecialParameters(new() { manualMorale = true });
            room.UseTournamentConfig(true);
            room.SetOpen(true);
            room.DropSlot(0);
            room.SwitchSlots(0, 1);
            room.InviteBot(AIComplexity.Easy, 1);
            room.MoveToSpectator(ann.id);
            room.MoveToSlot(ann.id, 1);
        }
        eve.room!.UpdateHero(2);
        ann.room.SetMap(SeededMatch.records.Get<MapHeader>(map => map.ignoreInCustom).First().mapId, Mode.FFA, ModType.Conquest);
        ann.room.InviteBot(AIComplexity.Easy, slotIndex: 7);
        ann.room.InviteBot(AIComplexity.Easy, slotIndex: 1); // Bob's seat
        ann.room.SetReady(true, channel: 2);
        Assert.Equal(before, JSON.Serialize(ann.state));
        bob.room!.UpdateHero(12345);
        Assert.Equal(before, JSON.Serialize(ann.state));
    }

    /// <param name="weather">The weather that the host has chosen.</param>
    /// <param name="possible">The weather that is possible in that season.</param>
    [Theory]
    [InlineData(MapSeason.Summer, MapWeather.Snow | MapWeather.Blizzard | MapWeather.Rain, MapWeather.Rain)]
    [InlineData(MapSeason.Summer, MapWeather.Lightning, MapWeather.Clear)]
    [InlineData(MapSeason.Winter, MapWeather.Blizzard, MapWeather.Clear)]
    [InlineData(MapSeason.Winter, MapWeather.Snow | MapWeather.Blizzard, MapWeather.Snow | MapWeather.Blizzard)]
    public void WeatherFollowsTheSeason(MapSeason season, MapWeather weather, MapWeather possible)
    {
        var ann = Enter("Ann");
        ann.Create().UpdateSpecialParameters(new() { mapSeason = season, mapWeather = weather });
        Assert.Equal(possible, ann.state.specialParameters!.Value.mapWeather);
    }

    /// <summary>With several people on one machine there is no room for the bonus buttons.</summary>
    [Fact]
    public void SharedMachinesDisableMoraleBonuses()
    {
        var ann = Enter("Ann");
        var room = ann.Create(FindMap(seats: 4, Mode.FFA).mapId);
        room.UpdateSpecialParameters(new() { manualMorale = true });
        foreach (var guests in new int[][] { [], [2], [] })
        {
            room.SetGuests(guests);
            Assert.Equal(guests.Length == 0, ann.Listen().state.specialParameters!.Value.manualMorale);
        }
    }

    [Fact]
    public void HostChangesResetReadyPlayers()
    {
        var (ann, bob) = Meet();
        bob.room!.SetReady(true);
        Assert.True(ann.Listen().room!.IsReady(bob.id));
        ann.room!.SetOpen(true);
        Assert.False(ann.Listen().room!.IsReady(bob.id));
    }

    /// <summary>Each time that everyone is ready a match could begin, which is more work for the server than for a client.</summary>
    [Fact]
    public void ChangesOfReadyAreLimited()
    {
        var (ann, bob) = Meet();
        var updates = 0;
        ann.room!.onUpdate += () => updates++;
        for (var i = 0; i < 100; i++) bob.room!.SetReady(i % 2 == 0);
        ann.Listen();
        Assert.InRange(updates, 10, 50);
    }

    /// <summary>Otherwise everyone in the room would be flooded with messages about joining and leaving.</summary>
    [Fact]
    public void EnteringRoomsIsLimited()
    {
        var (ann, bob) = Meet();
        var (id, times) = (ann.room!.id, 0);
        pause = 0;
        while (times < 100 && bob.Join(id).room is { } room)
        {
            room.Leave();
            times++;
        }
        Assert.Equal((ErrorCode.NOT_AVAILABLE, true), (bob.reason?.code, times is > 5 and < 20));
        pause = 1000;
        Assert.NotNull(bob.Join(id).room);
    }

    [Fact]
    public void KickedPlayerCanReturnOnlyByInvitation()
    {
        var (ann, bob) = Meet();
        ann.player.Do(Calls.Friends.Add, new IdTO { id = bob.id });
        bob.player.Do(Calls.Friends.Add, new IdTO { id = ann.id });
        ann.room!.SetMap(FindMap(seats: 4, Mode.FFA).mapId, Mode.FFA, ModType.Any);
        ann.room.SetOpen(true);
        Assert.Equal(ann.room.id, FindSeat());
        ann.room.DropSlot(1);
        Assert.Equal((null, ErrorCode.CUSTOM_KICKED), (bob.Listen().room, bob.reason!.code));
        Assert.Empty(server.customRooms.ListOpenRooms(bob.id));
        Assert.Equal("0", FindSeat());
        Assert.Equal(ErrorCode.CUSTOM_KICKED, bob.Join(ann.room.id).reason!.code);
        ann.room.SendInvite(bob.id, slotIndex: 1);
        Assert.Equal("Bob", ann.state.connectedPlayers[1].custom!.invitedUsername);
        Assert.Single(server.customRooms.ListOpenRooms(bob.id));
        Assert.Equal(ann.room.id, FindSeat());
        Assert.NotNull(bob.Join(ann.room.id).room);
        Assert.Equal(1, ann.Listen().room!.GetSlotIndex(bob.id));

        // the room in which his game shows a free seat beside a friend
        string FindSeat() => $"{bob.player.Call(Calls.Friends.GetAll).list!.Single(item => item.userId == ann.id).room}";
    }

    /// <summary>Requests are queued while much happens in rooms.</summary>
    [Fact]
    public void AQueuedRequestOfARemovedPlayerIsRefused()
    {
        var (ann, bob) = Meet();
        var (id, member) = (ann.room!.id, server.customRooms.FindRoomOf(ann.id)!.Find(ann.id)!);
        server.customRooms.Do(new(member.session, member.client!, channel: 0), _ =>
        {
            ann.room.Kick(bob.id);
            bob.line.Send(MessageName.CustomJoin, new Matching.Parameters { group = id, exact = RulesHash.Current });
        });
        Assert.Equal(ErrorCode.CUSTOM_KICKED, bob.Listen().reason?.code);
        Assert.Null(server.customRooms.FindRoomOf(bob.id));
    }

    [Fact]
    public void LeavingHostHandsOverTheRoomAndEmptyRoomsAreRemoved()
    {
        var (ann, bob) = Meet();
        var id = ann.room!.id;
        ann.room.Leave();
        Assert.True(bob.Listen().room!.IsHost());
        bob.room!.Leave();
        Assert.Equal((null, "NoRoom"), (bob.Join(id).room, bob.reason!.key));
        Assert.Equal((null, "NoRoom"), (bob.Join("").room, bob.reason!.key)); // no seat is reserved for him
    }

    [Fact]
    public void RoomsAreFoundByNumberByNameOrInTheList()
    {
        var (ann, bob, eve) = (Enter("Ann"), Enter("Bob"), Enter("Eve"));
        var room = ann.Create();
        Assert.Equal("NoRoom", bob.Join("Ann").reason!.key);
        Assert.Empty(server.customRooms.ListOpenRooms(bob.id));
        ann.player.Do(Calls.Friends.Add, new IdTO { id = bob.id });
        bob.player.Do(Calls.Friends.Add, new IdTO { id = ann.id });
        ann.player.Call(Calls.Profile.Get, new ProfileRequestTO()); // so that she learns of the friendship
        var listed = Assert.Single(server.customRooms.ListOpenRooms(bob.id));
        Assert.Empty(server.customRooms.ListOpenRooms(eve.id));
        room.SetOpen(true);
        Assert.Single(server.customRooms.ListOpenRooms(eve.id));
        Assert.Equal((room.id, "Ann", 1), ($"{listed.roomId}", listed.hostName, listed.freeSeats));
        Assert.Equal(room.id, bob.Join("ann").room!.id);
        Assert.True(eve.Join(room.id).room!.IsSpectator(eve.id)); // all seats are taken
    }

    /// <summary>Somebody who joins from outside takes that seat, too.</summary>
    [Fact]
    public void SpectatorCanTakeTheSeatOfAComputerPlayer()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob"));
        bob.Join(ann.Create().id, watches: true);
        ann.room!.InviteBot(AIComplexity.Easy, slotIndex: 1);
        bob.Listen().room!.MoveToSlot(bob.id, bob.room!.FindSeatForWatcher());
        Assert.Equal(1, ann.Listen().room!.GetSlotIndex(bob.id));
    }

    /// <summary>Otherwise they would join as spectators, and the host would wait for them.</summary>
    [Fact]
    public void InvitedPlayersSeeTheirReservedSeatAsFree()
    {
        var (ann, bob, eve) = (Enter("Ann"), Enter("Bob"), Enter("Eve"));
        ann.Create().SetOpen(true);
        ann.room!.SendInvite(bob.id, slotIndex: 1);
        Assert.Equal((1, 0), (CountFree(bob), CountFree(eve)));
        Assert.Equal(1, bob.Join(ann.room.id).room!.GetSlotIndex(bob.id));

        int CountFree(RoomGuest guest) => Assert.Single(server.customRooms.ListOpenRooms(guest.id)).freeSeats;
    }

    /// <summary>A room's number also opens rooms that aren't in the list, so it must not be possible to try all numbers.</summary>
    [Fact]
    public void GuessingRoomNumbersIsLimited()
    {
        var (ann, eve) = (Enter("Ann"), Enter("Eve"));
        var room = ann.Create();
        pause = 1000;
        for (var i = 0; i < 50; i++) eve.Join($"{i}");
        Assert.Equal("NoRoom", eve.Join(room.id).reason!.key);
    }

    /// <summary>Without an answer the game would wait for ever.</summary>
    [Fact]
    public void ARequestFailsWithAnAnswerWhileTheDatabaseIsDown()
    {
        var ann = Enter("Ann");
        store.simulatedDelay = () => Task.FromException(new IOException("The database is away"));
        ann.Create();
        Assert.Equal("CantSave", ann.reason!.key);
        store.simulatedDelay = () => Task.CompletedTask;
        Assert.NotNull(ann.Create());
    }

    /// <summary>An error would close the connection of the player who has sent the request.</summary>
    [Fact]
    public void ADatabaseErrorDoesntDisconnectAPlayerInARoom()
    {
        var ((ann, bob), eve) = (Meet(), Enter("Eve"));
        var hero = ann.state.connectedPlayers[0].user.hero.clientId;
        Leave().answer.SetException(new IOException("The database is away"));
        ann.room!.UpdateHero(hero + 1);
        ann.room.SendInvite(eve.id, 1);
        ann.line.Send(MessageName.InviteSpectator, new SpectatorInviteTO { userId = eve.id });
        ann.room.SetOpen(true);
        Assert.Equal((true, hero), (bob.state.room!.isOpen, bob.state.connectedPlayers[0].user.hero.clientId));
    }

    [Theory]
    [InlineData("come in")]
    [InlineData("change hero")]
    [InlineData("sit down")]
    public async Task PlayerWaitingForTheDatabaseDoesNotBlockRooms(string request)
    {
        var ((ann, bob), eve) = (Meet(), Enter("Eve"));
        var own = request == "come in" ? ann.room! : eve.Create();
        if (request == "sit down") own.MoveToSpectator(eve.id);
        var outage = Leave();
        var waiting = Task.Run(() =>
        {
            if (request == "come in") eve.Join(own.id, watches: true);
            else if (request == "change hero") own.UpdateHero(2);
            else own.MoveToSlot(eve.id, slotId: 1);
        });
        Assert.True(outage.asked.Wait(TestTimeout.Longest));
        ann.room!.SetOpen(true);
        Assert.True(bob.state.room!.isOpen);
        outage.answer.SetResult();
        await waiting.WaitAsync(TestTimeout.Longest);
        Assert.True(request switch
        {
            "come in" => eve.room!.IsSpectator(eve.id),
            "change hero" => eve.state.connectedPlayers[0].user.hero.clientId == 2,
            _ => eve.state.connectedPlayers[1].user.id == eve.id,
        });
    }

    /// <summary>A game gives up a connection that stays silent, but the requests sent there are still processed.</summary>
    [Fact]
    public async Task ARepeatedRoomRequestUsesTheNewConnection()
    {
        var ((ann, _), eve) = (Meet(), Enter("Eve"));
        var (id, outage) = (ann.room!.id, Leave());
        var first = Task.Run(() => eve.Join(id, watches: true));
        Assert.True(outage.asked.Wait(TestTimeout.Longest));
        var again = new RoomGuest(server, eve);
        var second = Task.Run(() => again.Join(id, watches: true));
        await Task.Delay(50);
        outage.answer.SetResult();
        await Task.WhenAll(first, second).WaitAsync(TestTimeout.Longest);
        Assert.Equal((null, id), (eve.Listen().room, again.Listen().room?.id));
    }

    /// <summary>While the database can't be reached, players have the cards with which they joined.</summary>
    [Fact]
    public async Task AMatchBeginsAlsoWhileTheDatabaseIsAway()
    {
        var (ann, bob) = Meet();
        ann.room!.SetReady(true);
        Leave();
        await Task.Run(() => bob.room!.SetReady(true)).WaitAsync(TestTimeout.Longest);
        Assert.True(SpinWait.SpinUntil(() => server.FindMatchOf(ann.id) != null && server.FindMatchOf(bob.id) != null, TestTimeout.Longest));
    }

    [Fact]
    public void DisconnectedMemberKeepsTheirSeatForHalfAMinute()
    {
        var (ann, bob) = Meet();
        bob.room!.SetReady(true);
        bob.line.Disconnect();
        Assert.Equal((true, false), ann.state.connectedPlayers[1].custom is { } seat ? (seat.isAway, seat.isReady) : default);
        time.Pass(seconds: 20);
        bob.Connect();
        Assert.False(ann.state.connectedPlayers[1].custom!.isAway);
        Assert.Equal(ann.room!.id, bob.Listen().room!.id);
        Assert.Equal(ann.room.id, bob.Join("").room!.id); // a restarted game doesn't know the number

        ann.line.Disconnect();
        time.Pass(seconds: 32);
        Assert.Equal((0, true), (bob.state.connectedPlayers[0].user.id, bob.room!.IsHost()));
    }

    [Fact]
    public void RestartedGameIsToldOfTheRoomThatAwaitsItsPlayer()
    {
        var (ann, bob) = Meet();
        Assert.Null(FindAwaited()); // their other game is still connected
        bob.line.Disconnect();
        Assert.Equal(ann.room!.id, FindAwaited());

        string? FindAwaited()
        {
            var next = new Guest(server, server.OpenTicket(bob.id));
            var news = next.Listen().Where(message => message.func == MessageName.onCustomAwaits).ToArray();
            next.Close();
            return news.Select(message => JSON.Deserialize<Matching.CustomJoined>(message.msg)!.roomId).SingleOrDefault();
        }
    }

    [Fact]
    public void NewMemberSeesTheRemainingTimeOfAnInvitation()
    {
        var (ann, bob, eve) = (Enter("Ann"), Enter("Bob"), Enter("Eve"));
        ann.Create().SendInvite(bob.id, slotIndex: 1);
        Assert.Equal(30_000, ann.state.connectedPlayers[1].custom!.invitedTimeLeft);
        time.Pass(seconds: 8);
        eve.Join(ann.room!.id, watches: true);
        Assert.InRange(eve.state.connectedPlayers[1].custom!.invitedTimeLeft, 1, 29_000);
    }

    [Fact]
    public void SeatIsFreedIfAnInvitedPlayerAcceptsButDoesNotJoin()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob"));
        ann.Create().SendInvite(bob.id, slotIndex: 1);
        Assert.True(server.invitations.Accept(bob.id, ann.state.roomId));
        time.Pass(seconds: 8);
        Assert.Equal(bob.id, ann.state.connectedPlayers[1].custom!.invitedUserId);
        time.Pass(seconds: 4);
        Assert.Equal(0, ann.state.connectedPlayers[1].custom!.invitedUserId);
    }

    /// <summary>Only a different or restarted game doesn't know the guests. A battle can't start with guests who are missing.</summary>
    [Theory]
    [InlineData(true, false, 2)]
    [InlineData(true, true, 0)]
    [InlineData(false, true, 0)]
    public void GuestsReturnOnlyWithTheGameThatAddedThem(bool isLost, bool isNew, int guests)
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob"));
        ann.Create(FindMap(seats: 4, Mode.FFA).mapId).SetGuests(2, 3);
        bob.Join(ann.room!.id);
        if (isLost) ann.line.Disconnect();
        var next = isNew ? new RoomGuest(server, ann).Join("") : ann;
        if (!isNew) ann.Connect();
        next.Listen().room!.SetReady(true);
        Assert.Equal([true, !isNew, !isNew, false], bob.state.connectedPlayers.Select(seat => seat.custom!.isReady));
        time.Pass(seconds: 12);
        Assert.Equal(guests, bob.state.connectedPlayers.Count(seat => seat.user.messageChannelIdx > 0));
        Assert.DoesNotContain(bob.state.connectedPlayers, seat => seat.custom!.isAway);
    }

    [Fact]
    public void GuestsKeepTheirSeatsThroughRepeatedDisconnects()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob"));
        ann.Create(FindMap(seats: 4, Mode.FFA).mapId).SetGuests(2);
        bob.Join(ann.room!.id);
        ann.line.Disconnect();
        time.Pass(seconds: 2);
        ann.Connect();
        time.Pass(seconds: 8);
        ann.line.Disconnect();
        time.Pass(seconds: 20);
        Assert.Equal([ann.id, LocalGuestId.Of(ann.id, 1), bob.id, 0], bob.state.connectedPlayers.Select(seat => seat.user.id));
    }

    [Fact]
    public void PeopleKeepTheirSeatsOnSmallerMapsAndComputersGiveWay()
    {
        var (ann, bob) = Meet();
        ann.room!.SetMap(FindMap(seats: 4, Mode.FFA).mapId, Mode.FFA, ModType.Conquest);
        ann.room.InviteBot(AIComplexity.Easy, slotIndex: 2);
        ann.room.SwitchSlots(1, 3);
        ann.room.MoveToSlot(userId: 0, slotId: 1); // an empty seat isn't a player
        Assert.Equal([ann.id, 0, -1, bob.id], ann.state.connectedPlayers.Select(seat => seat.user.id));
        ann.room.SetMap(FindMap(seats: 2, Mode.FFA).mapId, Mode.FFA, ModType.Conquest);
        Assert.Equal([ann.id, bob.id], ann.state.connectedPlayers.Select(seat => seat.user.id));
    }

    /// <summary>In a match of eight each player needs the whole screen.</summary>
    [Fact]
    public void MatchesOfEightAllowNoGuestsAtTheSameMachine()
    {
        var ann = Enter("Ann");
        var (four, eight) = (FindMap(seats: 4, Mode.FFA).mapId, FindMap(seats: 8, Mode.FFA).mapId);
        ann.Create(four).SetGuests(2);
        ann.room!.SetMap(eight, Mode.FFA, ModType.Conquest);
        Assert.Equal(four, ann.state.mapId);
        ann.room.SetGuests();
        ann.room.SetMap(eight, Mode.FFA, ModType.Conquest);
        ann.room.SetGuests(2);
        Assert.Equal([ann.id, 0, 0, 0, 0, 0, 0, 0], ann.state.connectedPlayers.Select(seat => seat.user.id));
        ann.room.SetMap(four, Mode.FFA, ModType.Conquest);
        ann.room.SetGuests(2); // a guest who had no seat before has to ask again
        Assert.Equal([0, 1, 0, 0], ann.state.connectedPlayers.Select(seat => seat.user.messageChannelIdx));
    }

    [Fact]
    public void GuestsOnOneMachineGetTheirOwnSeatsAndHeroes()
    {
        var ann = Enter("Ann");
        ann.Create(FindMap(seats: 4, Mode.FFA).mapId).SetGuests(2, 3);
        Assert.Equal([0, 1, 2, 0], ann.state.connectedPlayers.Select(seat => seat.user.messageChannelIdx));
        ann.room!.SetReady(true, channel: 2);
        Assert.Equal([false, false, true, false], ann.state.connectedPlayers.Select(seat => seat.custom!.isReady));
        ann.room.SetGuests(4);
        Assert.Equal([1, 4, 0, 0], FindHeroes());
        ann.room.SetGuests(99999, -7); // such heroes don't exist
        Assert.Equal([1, 4, 0, 0], FindHeroes());
        ann.room.SetGuests(4, 5);
        ann.room.SetGuests(4, 6); // sent before the game knows that they have joined
        Assert.Equal([1, 4, 6, 0], FindHeroes());

        IEnumerable<int> FindHeroes() => ann.state.connectedPlayers.Select(seat => seat.user.hero.clientId);
    }

    [Fact]
    public void SearchingForAMatchLeavesTheRoom()
    {
        var (ann, bob) = Meet();
        bob.line.Send(MessageName.Match, new Matching.Parameters { exact = RulesHash.Current });
        Assert.Equal((null, 0), (bob.Listen().room, ann.state.connectedPlayers[1].user.id));
    }

    /// <summary>People can press anything in any order.</summary>
    [Fact]
    public void RandomRoomActionsLeaveEachPlayerInOneSeat()
    {
        var chance = new Random(1);
        RoomGuest[] all = [.. "ABCDEFG".Select(letter => Enter($"Player {letter}"))];
        int[] maps = [.. SeededMatch.records.Get<MapHeader>().Select(map => map.mapId)];
        for (var i = 0; i < TestLength.Of(3000); i++)
        {
            var (one, other) = (all[chance.Next(all.Length)], all[chance.Next(all.Length)]);
            if (one.room is { } room && chance.Next(12) > 0) Press(room, chance.Next(9), other.id);
            else if (chance.Next(3) == 0) one.Create(maps[chance.Next(maps.Length)]);
            else if (other.room != null) one.Join(other.room.id, watches: chance.Next(4) == 0);
            foreach (var guest in all) guest.Listen();
            foreach (var guest in all)
            {
                if (guest.room is not { matchingResult: var state } own) continue;
                Assert.Equal(1,
                    state.connectedPlayers.Count(seat => seat.user.id == guest.id) + state.spectators.Count(watcher => watcher.id == guest.id));
                Assert.Equal(own.id, Assert.Single(all, host => host.id == state.gameOwnerId).room?.id);
                Assert.Distinct(state.connectedPlayers.Select(seat => seat.user.id).Where(id => id != 0));
                Assert.Equal(SeededMatch.records.FindMap(state.mapId)!.players!.Select(seatData => seatData.player!.color),
                    state.connectedPlayers.Select(seat => seat.info.color));
            }
        }

        void Press(Room room, int button, long other)
        {
            if (button == 0) room.MoveToSpectator(other);
            else if (button == 1) room.MoveToSlot(other, chance.Next(-1, 5));
            else if (button == 2) room.SwitchSlots(chance.Next(-1, 5), chance.Next(-1, 5));
            else if (button == 3) room.DropSlot(chance.Next(-1, 5));
            else if (button == 4) room.SendInvite(other, chance.Next(-1, 5));
            else if (button == 5) room.InviteBot((AIComplexity)chance.Next(-1, 9), chance.Next(-1, 5));
            else if (button == 6) room.SetMap(maps[chance.Next(maps.Length)], (Mode)chance.Next(5), (ModType)chance.Next(20));
            else if (button == 7) room.SetGuests([.. Enumerable.Repeat(chance.Next(10), chance.Next(4))]);
            else room.UseTournamentConfig(chance.Next(2) == 0);
        }
    }

    [Fact]
    public void ServerShutdownClosesRoomsWithAReason()
    {
        var (ann, bob) = Meet();
        server.CloseRooms();
        Assert.All([ann, bob], guest => Assert.Equal((null, ErrorCode.MAINTENANCE), (guest.Listen().room, guest.reason!.code)));
    }

    [Fact]
    public void BannedMapsCannotBeUsedInTournaments()
    {
        var ann = Enter("Ann");
        var room = ann.Create(mapId: 9);
        room.UseTournamentConfig(true);
        Assert.False(ann.state.useCustomTournamentConfig);
        room.SetMap(1, Mode.FFA, ModType.Any);
        room.UseTournamentConfig(true);
        room.SetMap(9, Mode.FFA, ModType.Any);
        Assert.Equal((1, true), (ann.state.mapId, ann.state.useCustomTournamentConfig));
    }

    /// <summary>Ann has hero 1, and hardly any other heroes are left.</summary>
    [Fact]
    public void BannedHeroesCannotPlayTournaments()
    {
        game.economy.matches.tournament.bannedHeroIds = [3, 4, 5, 6, 7, 8];
        var ann = Enter("Ann");
        var room = ann.Create(FindMap(seats: 4, Mode.FFA).mapId);
        room.SetGuests(3);
        room.InviteBot(AIComplexity.Hard, slotIndex: 2);
        room.UseTournamentConfig(true);
        Assert.Equal((2, AIComplexity.Hard), (ann.state.connectedPlayers[2].user.hero.clientId, ann.state.connectedPlayers[2].custom!.complexity));
        Assert.Equal([false, false, true, false], MakeReady());
        room.SetGuests(2);
        Assert.Equal([true, true, true, false], MakeReady());

        IEnumerable<bool> MakeReady()
        {
            room.SetReady(true);
            return ann.state.connectedPlayers.Select(seat => seat.custom!.isReady);
        }
    }

    private static int CountComputers(RoomGuest guest) => guest.room!.matchingResult.connectedPlayers.Count(seat => seat.isBot);

    private static MapHeader FindMap(int seats, Mode mode)
        => SeededMatch.records.Get<MapHeader>(map => map.multiplayer && map.players!.Length == seats && map.HasMode(mode))
        .MaxBy(map => map.gameMode)!;

    /// <summary>Makes the database unreachable from now on. Player data from other servers has to be read again.</summary>
    private (ManualResetEventSlim asked, TaskCompletionSource answer) Leave()
    {
        otherServers.BeCutOff();
        otherServers.WaitForAll();
        Assert.True(game.presence.Finish().Wait(TestTimeout.Longest)); // only requests from now on reach it
        var (asked, answer) = (new ManualResetEventSlim(), new TaskCompletionSource());
        store.simulatedDelay = () =>
        {
            asked.Set();
            return answer.Task;
        };
        return (asked, answer);
    }

    private (RoomGuest, RoomGuest) Meet()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob"));
        bob.Join(ann.Create().id);
        ann.Listen();
        return (ann, bob);
    }

    private RoomGuest Enter(string name) => new(game, server, name, () => 0);
}
