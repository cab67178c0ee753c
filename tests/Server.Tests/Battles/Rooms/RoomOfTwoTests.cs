using Server.Battles;
using Server.Store;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles.Rooms;

/// <summary>Two friends prepare to fight side by side.</summary>
public sealed class RoomOfTwoTests : IDisposable
{
    private readonly ManualTime time = new();
    private readonly GameServer game;
    private readonly MatchServer server;
    private readonly RoomGuest ann, bob;

    public RoomOfTwoTests()
    {
        var now = 0L;
        game = new(new MemoryStore(), new SimulatedClock(() => now += 200), records: SeededMatch.records);
        server = new(game, time);
        (ann, bob) = (Enter("Ann"), Enter("Bob"));
        ann.Create(type: BattleType.Unranked2x2).SendInvite(bob.id, slotIndex: 1);
    }

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    [Fact]
    public void SearchStartsWhenBothFriendsAreReady()
    {
        Assert.True(server.invitations.Accept(bob.id, ann.state.roomId));
        var room = bob.Join(ann.room!.id).room!;
        Assert.Equal((true, 2), (room.isForTwo, room.slots.Length));
        ann.room.SetReady(true);
        ann.room.SetReady(false);
        room.SetReady(true);
        Assert.Equal([false, true], ann.state.connectedPlayers.Select(seat => seat.custom!.isReady));
        ann.room.SetReady(true);
        Assert.All([ann, bob], person => Assert.All(person.state.connectedPlayers, seat => Assert.True(seat.custom!.isReady)));
        room.SetReady(false);
        Assert.All(ann.state.connectedPlayers, seat => Assert.True(seat.custom!.isReady)); // she is already on the way into the match
        Assert.Null(server.customRooms.FindRoomOf(ann.id) ?? server.customRooms.FindRoomOf(bob.id));
    }

    [Fact]
    public void RoomOfTwoAllowsNoOtherPlayersOrSettings()
    {
        var before = JSON.Serialize(ann.state);
        var cid = Enter("Cid");
        foreach (var watches in new[] { false, true }) Assert.Equal(ErrorCode.NOT_AVAILABLE, cid.Join(ann.room!.id, watches).reason!.code);
        ann.room!.InviteBot(AIComplexity.Easy, slotIndex: 1);
        ann.room.SetGuests(2);
        ann.room.SetOpen(true);
        ann.room.MoveToSpectator(ann.id);
        ann.room.SetMap(SeededMatch.Create("maps/market-cross", 1).mapId, Mode.FFA, ModType.Conquest);
        Assert.Equal(before, JSON.Serialize(ann.state));
        Assert.Empty(server.customRooms.ListOpenRooms(cid.id));
    }

    /// <summary>Older versions of the game don't know rooms of two, and look for opponents as soon as their player has accepted.</summary>
    [Fact]
    public void SearchByAFriendWithAnOlderGameMakesBothReady()
    {
        Assert.True(server.invitations.Accept(bob.id, ann.state.roomId));
        bob.line.Send(MessageName.Match, new Matching.Parameters
        {
            matcher = (int)BattleType.Unranked2x2, group = ChatRoomName.OfPair(ann.id, bob.id), exact = RulesHash.Current,
        });
        Assert.Equal([(ann.id, true), (bob.id, true)], ann.state.connectedPlayers.Select(seat => (seat.user.id, seat.custom!.isReady)));
    }

    [Fact]
    public void MutualInvitationsLeadToOneRoom()
    {
        var room = 0L;
        bob.line.Subscribe<NotifyGameAnswerTO>(MessageName.OnNotifyGameAnswer, news => room = news.state == InvitationState.Mutual ? news.roomId : 0);
        bob.Create(type: BattleType.Unranked2x2).SendInvite(ann.id, slotIndex: 1);
        bob.Listen();
        Assert.Equal(ann.state.roomId, room);
        Assert.NotNull(bob.Join($"{room}").room);
    }

    private RoomGuest Enter(string name) => new(game, server, name, () => 0);
}
