using Server.Battles;
using Server.Store;
using Server.Tests.Battles.Played;

namespace Server.Tests.Battles.Custom;

/// <summary>What people can do in rooms, and what not.</summary>
public sealed class CustomRoomTests : IDisposable
{
    private readonly ManualTime time = new();
    private readonly GameServer game = new(new MemoryStore(), records: SeededMatch.records);
    private readonly MatchServer server;

    public CustomRoomTests() => server = new(game, time);

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    [Fact]
    public void FriendsAgreeOnAMatchAndPlayIt()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob"));
        var room = ann.Create();
        bob.Join(room.id);
        Assert.Equal([ann.id, bob.id], ann.state.connectedPlayers.Select(seat => seat.user.id));
        room.SetReady(true);
        bob.room!.SetReady(true);
        Assert.Equal(ann.Listen().matches.Single().roomId, bob.Listen().matches.Single().roomId);
    }

    private RoomGuest Enter(string name) => new(game, server, name);
}
