using Server.Battles;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.ServerApi;
using Room = VL2.Managers.Rooms.Room;

namespace Server.Tests.Battles.Custom;

/// <summary>Somebody whose game talks with the server about rooms, as it does everywhere.</summary>
internal sealed class RoomGuest
{
    private readonly MatchServer server;
    private readonly RoomDoor door;

    public readonly MultiplayerManager line;
    public readonly long id;
    public readonly string name;

    public RoomGuest(GameServer game, MatchServer server, string name)
    {
        var player = new Player(game);
        player.Call(Calls.Profile.Get, new ProfileRequestTO());
        player.Do(Calls.Profile.SaveName, new ProfileNameTO { name = name });
        (this.server, id, this.name) = (server, player.id, name);
        line = new(new LinePair(server.Accept, () => 0), () => 0);
        door = new(line);
        Connect();
    }

    public Room? room { get; private set; }

    /// <summary>Why they aren't in a room.</summary>
    public Error? reason { get; private set; }

    /// <summary>Each match that has begun.</summary>
    public List<Matching.Result> matches { get; } = [];

    public Matching.Result state => Listen().room!.matchingResult;

    public void Connect()
    {
        line.Connect(new("", 0, server.OpenTicket(id)));
        line.Update(battleTick: null);
    }

    public Room Create(int mapId = 0)
    {
        door.Create(new() { mapId = mapId }, Enter, error => reason = error);
        return Listen().room!;
    }

    public RoomGuest Join(string group, bool watches = false)
    {
        (room, reason) = (null, null);
        door.Join(new() { group = group, watches = watches }, Enter, error => reason = error);
        return Listen();
    }

    public RoomGuest Listen()
    {
        line.Update(battleTick: null);
        return this;
    }

    private void Enter(Room entered)
    {
        room = entered;
        room.onBattle += matches.Add;
        room.onDestroy += error => (room, reason) = (null, error);
    }
}
