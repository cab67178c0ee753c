using KX.Engine;
using Server.Tests.Battles.Played;
using Server.Web;
using VL2.Database;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.ServerApi;

namespace Server.Tests.Machines;

/// <summary>Players meet on one of two servers, whichever one their calls and connections reach.</summary>
[Trait("Store", "any")]
public sealed class ServerSelectorTests : IDisposable
{
    private readonly GameServer[] servers = TestStore.OpenServers(2);
    private readonly WebServer[] doors;
    private readonly NetworkPlayer ann, bob;

    public ServerSelectorTests()
    {
        doors = [.. servers.Select(server => new WebServer(Task.FromResult(server), new ServerOptions { port = 0 }))];
        foreach (var (server, webServer) in servers.Zip(doors)) server.Join("127.0.0.1", webServer.port, mostPeople: 3);
        Await(() => Array.TrueForAll(servers, server => server.otherServers.all.Count == 1));
        (ann, bob) = (new(servers[0]), new(servers[1]));
        ann.GoTo(servers[0]);
        bob.GoTo(servers[1]);
    }

    public void Dispose()
    {
        foreach (var webServer in doors) webServer.Dispose();
        foreach (var server in servers) server.Dispose();
    }

    [Fact]
    public void JoiningARoomConnectsToItsServer()
    {
        var opened = ann.Enter(roomClient => roomClient.Create);
        opened.SetOpen(true);
        Await(() => ann.Listen() && FindRooms(servers[1], RulesHash.Current) is [{ people: 1 }]);
        foreach (var server in servers) Assert.Empty(FindRooms(server, "those of another game"));
        var entered = bob.Enter(roomClient => roomClient.Join, opened.id);
        Assert.Equal((opened.id, doors[0].port), (entered.id, bob.connection.address!.port));
        Await(() => ann.Listen() && bob.Listen() && opened.slots.Count(slot => slot.user.id != 0) == 2);
        foreach (var server in servers) Assert.Equal(doors[0].port, bob.player.At(server).Call(Calls.Matches.FindMatchServer).port);
        Assert.Equal(ErrorCode.NOT_FOUND, bob.Fail("100000000"));

        OpenRoomsTO.RoomTO[] FindRooms(GameServer server, string rules)
            => bob.player.At(server).Call(Calls.Matches.GetOpenRooms, new() { exact = rules }).rooms;
    }

    [Fact]
    public void SpectatorConnectsToTheServerOfTheMatch()
    {
        BeginMatchOfFriend();
        var watching = new MatchPreparation(bob.connection.BeginMatch(), new(), (match, link) =>
        {
            var battle = new Battle(SeededMatch.records.Create(match, match.CreateParameters()), new() { clock = link.clock, server = link });
            battle.Load();
            return battle;
        });
        watching.Watch(new() { userId = ann.id }, bob.connection.address!);
        Await(() => Update() == MatchPreparation.State.WaitingForOthers);
        bob.connection.Connect(new("127.0.0.1", doors[1].port, servers[1].matches.OpenTicket(bob.id)));
        Await(() => Update() == MatchPreparation.State.Started);
        Assert.Equal(doors[0].port, bob.connection.address!.port);

        MatchPreparation.State Update()
        {
            watching.Update(0);
            return watching.reason == null ? watching.state : throw new InvalidOperationException($"There is no way: {watching.reason}");
        }
    }

    [Fact]
    public void SpectateRequestsAcrossServersAreLimited()
    {
        BeginMatchOfFriend();
        var refusals = 0;
        bob.connection.Subscribe(MessageName.onSpectateJoin, () => refusals++);
        for (var i = 0; i < 20; i++) bob.connection.Send(MessageName.Spectate, new SpectateTO { roomId = 1 });
        bob.connection.Send(MessageName.Spectate, new SpectateTO { userId = ann.id });
        Await(() => bob.Listen() && refusals == 21);
    }

    /// <summary>A map can be as large as a thousand other requests.</summary>
    [Fact]
    public async Task MapRequestsBetweenServersAreLimited()
    {
        Func<Task>[] requests =
        [
            () => servers[0].matches.crossServerRooms.FindMap(bob.player.id, "of nobody"),
            () => servers[0].matches.crossServerRooms.UploadMap(bob.player.id, new()),
        ];
        Await(() => servers[0].presence.FindServers(bob.player.id).Any());
        for (var i = 0; i < 10; i++) await requests[0]();
        foreach (var request in requests)
            Assert.Equal(nameof(ErrorKey.AskedTooOften), (await Assert.ThrowsAsync<RefusedException>(request)).ToError().key);
    }

    [Fact]
    public void NewcomersMeetAtTheSameServerUntilItIsFull()
    {
        var first = servers.MinBy(server => server.otherServers.own)!;
        NetworkPlayer[] others = [new(servers[0]), new(servers[1]), new(servers[0])];
        foreach (var one in others[..2])
        {
            Await(() => FindServer(one) == first);
            one.GoTo(first);
        }
        Await(() => FindServer(others[2]) != first);
        Assert.Equal(first, FindServer(others[1])); // players who are already there stay

        GameServer FindServer(NetworkPlayer one)
        {
            var port = one.player.Call(Calls.Matches.FindMatchServer).port; // only one call, since the next answer can be different
            return servers[Array.FindIndex(doors, webServer => webServer.port == port)];
        }
    }

    [Fact]
    public void PlayersMoveToAnotherServerWhenTheirsStops()
    {
        var room = bob.Enter(roomClient => roomClient.Create);
        Error? reason = null;
        room.onDestroy += error => reason = error;
        var end = servers[1].matches.Empty();
        Await(() => bob.Listen() && bob.connection.isAccepted && bob.connection.address!.port == doors[0].port);
        Assert.Equal(nameof(ErrorKey.RoomServerEnds), reason?.key);
        Await(() => end.IsCompleted);
        Await(() => Array.TrueForAll(servers, server => ann.player.At(server).Call(Calls.Matches.FindMatchServer).port == doors[0].port));
        Assert.Equal(OnlineState.Online, servers[0].presence.Get(bob.id));
    }

    /// <summary>Starts a friend's match that Bob could watch.</summary>
    private void BeginMatchOfFriend()
    {
        ann.player.Do(Calls.Friends.Add, new IdTO { id = bob.id });
        bob.player.Do(Calls.Friends.Add, new IdTO { id = ann.id });
        ann.player.Call(Calls.Profile.Get, new ProfileRequestTO());
        Await(() => servers[0].friendships.AreUnmutedFriends(ann.id, bob.id));
        var (room, hasBegun) = (ann.Enter(roomClient => roomClient.Create), false);
        room.onBattle += _ => hasBegun = true;
        room.InviteBot(AIComplexity.Easy, slotIndex: 1);
        Assert.Contains(Enumerable.Range(0, 5), _ =>
        {
            room.SetReady(true); // on a busy machine the connection can break for a moment, and then she has to repeat it
            return SpinWait.SpinUntil(() => ann.Listen() && hasBegun, TestTimeout.Longest / 5);
        });
        ann.connection.Send(MessageName.SetProgress, new SetProgressData { value = 1, completed = true });
    }

    private static void Await(Func<bool> hasHappened) => Assert.True(SpinWait.SpinUntil(hasHappened, TestTimeout.Longest));

    /// <summary>A player whose connection goes through the network.</summary>
    private sealed class NetworkPlayer(GameServer server)
    {
        private readonly List<Error> failures = [];

        public readonly Player player = new(server);
        public long id => player.id;
        public readonly MultiplayerManager connection = new(new TcpConnector(), TimeProvider.System.GetMonotonicTime);

        public void GoTo(GameServer to)
        {
            player.Call(Calls.Profile.Get, new ProfileRequestTO());
            connection.Connect(new("127.0.0.1", to.otherServers.self!.port, to.matches.OpenTicket(player.id)));
            Await(() => Listen() && connection.isAccepted);
        }

        public bool Listen()
        {
            connection.Update(battleTick: null);
            return true;
        }

        public Room Enter(Func<RoomClient, Action<Matching.Parameters, Action<Room>, Action<Error>>> way, string name = "")
        {
            Room? room = null;
            way(new(connection))(new() { group = name }, entered => room = entered, failures.Add);
            Await(() => Listen() && room != null);
            return room!;
        }

        public ErrorCode Fail(string name)
        {
            new RoomClient(connection).Join(new() { group = name }, _ => Assert.Fail("There is no such room"), failures.Add);
            Await(() => Listen() && failures.Count > 0);
            return failures[0].code;
        }
    }
}
