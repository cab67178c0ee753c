using Server.Battles;
using Server.Tests.Battles.Played;
using Server.Tests.Battles.Rooms;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles;

/// <summary>Tests who can watch whom, and that spectators can't do more than that.</summary>
public sealed class SpectatorAccessTests : IDisposable
{
    private readonly ManualTime time = new();
    private readonly GameServer game = new(TestStore.Open(), records: SeededMatch.records);
    private readonly MatchServer server;
    private readonly Visitor ann, bob, cat;

    public SpectatorAccessTests()
    {
        server = new(game, time);
        (ann, bob, cat) = (Visit("Ann"), Visit("Bob"), Visit("Cat"));
    }

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    [Fact]
    public void OnlyFriendsCanWatchAndOnlyThoseWhoDoNotPlay()
    {
        BeginMatch();
        var dan = Visit("Dan");
        BeFriends(ann, cat);
        BeFriends(ann, bob);
        Assert.Equal(["", "Over", "Over"], new[] { cat, bob, dan }.Select(guest => Ask(guest, new() { userId = ann.id })));
        Assert.Equal("Over", Ask(cat, new() { userId = dan.id }));
        Assert.Equal("Over", Ask(dan, new() { roomId = ann.FindMatch().roomId }));
        Assert.Equal("This match is over", Enter(dan));
        Assert.Equal("", Enter(cat));
    }

    [Fact]
    public void RoomSpectatorsSeeTheMatchWithAShortDelay()
    {
        var room = ann.Create();
        cat.Join(room.id, watches: true);
        BeginMatch();
        Assert.Equal(cat.id, cat.FindMatch().spectators.Single().id);
        var late = Visit("Eve");
        late.Join(room.id, watches: true);
        Assert.Equal(cat.FindMatch().roomId, late.FindMatch().roomId);
        Assert.Equal([1000, 1000], new[] { cat, late }.Select(guest => FindStart(guest) - FindStart(ann)));
    }

    [Fact]
    public void LeavingTheRoomEndsWatchingItsMatch()
    {
        var room = ann.Create();
        cat.Join(room.id, watches: true);
        BeginMatch();
        Assert.Equal("", Enter(cat));
        var isSentAway = false;
        cat.line.Subscribe(MessageName.onClose, () => isSentAway = true);
        cat.room!.Leave();
        cat.Listen();
        Assert.True(isSentAway);
        Assert.Equal("This match is over", Enter(cat));
    }

    [Fact]
    public void SpectatorMessagesDoNotAffectTheMatch()
    {
        BeginMatch();
        BeFriends(ann, cat);
        Enter(cat);
        var received = new List<string>();
        foreach (var name in new[] { MessageName.onNotifyGame, MessageName.SetClock, MessageName.onSyncFail, MessageName.onClose })
            ann.line.Subscribe(name, message => received.Add(message.func));
        var command = new NetworkPackage(new(30, 0, 0), NetworkGroup.Players, 1, "OnPlayerSurrender_RPC", []);
        cat.line.Send(new(MessageName.NotifyGame, CommandHex.Write(command)));
        cat.line.Send(MessageName.SetClock, new ClockTO { isPaused = true });
        cat.line.Send(MessageName.SetProgress, new SetProgressData());
        cat.line.Send(MessageName.BattleResults, new BattleResultsTO { tick = 1 });
        cat.line.Send(MessageName.Leave);
        time.Pass(seconds: 1);
        ann.Listen();
        Assert.Empty(received);
        Assert.NotNull(server.matches.Find(ann.FindMatch().roomId));
    }

    private static void BeFriends(RoomGuest one, RoomGuest other)
    {
        one.player.Do(Calls.Friends.Add, new IdTO { id = other.id });
        other.player.Do(Calls.Friends.Add, new IdTO { id = one.id });
        one.player.Call(Calls.Profile.Get, new ProfileRequestTO());
    }

    /// <returns>The reason why they can't watch, or an empty string.</returns>
    private static string Ask(RoomGuest guest, SpectateTO request)
    {
        var answer = "";
        using (guest.line.Subscribe<SpectateJoinTO>(MessageName.onSpectateJoin, joined => answer = joined.error))
        {
            guest.line.Send(MessageName.Spectate, request);
            guest.Listen();
        }
        return answer;
    }

    private void BeginMatch()
    {
        var room = ann.room ?? ann.Create();
        bob.Join(room.id);
        room.SetReady(true);
        bob.room!.SetReady(true);
        foreach (var player in new[] { ann, bob })
        {
            Assert.Contains(player.FindMatch().connectedPlayers, seat => seat.user.id == player.id);
            player.line.Send(MessageName.SetProgress, new SetProgressData { value = 1, completed = true });
        }
    }

    /// <returns>The reason why they can't enter the match, or an empty string.</returns>
    private string Enter(RoomGuest guest) => AskForAll<SyncComplete>(guest, MessageName.onSyncComplete).error!;

    private long FindStart(RoomGuest guest) => AskForAll<LoadedTO>(guest, MessageName.onProgressReady).gameStartTime;

    private T AskForAll<T>(RoomGuest guest, string name) where T : class
    {
        T? answer = null;
        guest.line.Subscribe<T>(name, record => answer = record);
        guest.line.Send(MessageName.MatchReconnect, new ReconnectTO { roomId = ann.FindMatch().roomId });
        Assert.True(SpinWait.SpinUntil(() => guest.Listen() != null && answer != null, TestTimeout.Longest));
        return answer!;
    }

    private Visitor Visit(string name) => new(game, server, name, () => time.now);

    private sealed class Visitor(GameServer game, MatchServer server, string name, Func<long> getTime) : RoomGuest(game, server, name, getTime)
    {
        private readonly List<Matching.Result> matches = [];

        /// <summary>Returns the only match of their room.</summary>
        public Matching.Result FindMatch()
        {
            Listen();
            return matches.Single();
        }

        protected override void BeginMatch(Matching.Result match) => matches.Add(match);
    }
}
