using Server.Battles;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.ServerApi;

namespace Server.Tests.Battles.Rooms;

/// <summary>A player whose game talks to the server about rooms, with the same code as everywhere.</summary>
internal class RoomGuest
{
    private readonly RoomClient roomClient;

    public readonly Player player;
    public readonly MultiplayerManager line;
    public readonly long id;
    protected readonly MatchAddress address;

    /// <param name="getTime">Returns the time of the player's machine in milliseconds.</param>
    public RoomGuest(GameServer game, MatchServer server, string name, Func<long> getTime) : this(server, new Player(game), getTime)
    {
        player.Call(Calls.Profile.Get, new ProfileRequestTO());
        player.Do(Calls.Profile.SaveName, new ProfileNameTO { name = name });
    }

    /// <summary>The same player, with a game that was just started.</summary>
    public RoomGuest(MatchServer server, RoomGuest earlier) : this(server, earlier.player, () => 0) { }

    private RoomGuest(MatchServer server, Player player, Func<long> getTime)
    {
        this.player = player;
        (id, address) = (player.id, new("", 0, server.OpenTicket(player.id)));
        line = new(new LocalConnection(server.Accept, getTime), getTime);
        roomClient = new(line);
        line.Subscribe(MessageName.onWantsAgain, () => isAskedAgain = true);
        Connect();
    }

    public Room? room { get; private set; }

    /// <summary>How often the room has changed.</summary>
    public int changes { get; private set; }

    /// <summary>Whether somebody from the last match wants to play again.</summary>
    public bool isAskedAgain { get; private set; }

    /// <summary>The reason why the player isn't in a room.</summary>
    public Error? reason { get; private set; }

    public Matching.Result state => Listen().room!.matchingResult;

    public void Connect()
    {
        line.Connect(address);
        line.Update(battleTick: null);
    }

    public Room Create(int mapId = 0, BattleType type = BattleType.Custom)
    {
        (room, reason) = (null, null);
        roomClient.Create(new() { mapId = mapId, matcher = (int)type }, Enter, error => reason = error);
        return Await().room!;
    }

    public RoomGuest Join(string group, bool watches = false)
    {
        (room, reason) = (null, null);
        roomClient.Join(new() { group = group, watches = watches }, Enter, error => reason = error);
        return Await();
    }

    public RoomGuest Listen()
    {
        line.Update(battleTick: null);
        return this;
    }

    protected virtual void BeginMatch(Matching.Result match) { }

    /// <summary>Waits for the server's answer. The server may be busy with others.</summary>
    private RoomGuest Await()
    {
        Assert.True(SpinWait.SpinUntil(() => Listen() is { room: not null } or { reason: not null }, TestTimeout.Longest));
        return this;
    }

    private void Enter(Room entered)
    {
        room = entered;
        room.onUpdate += () => changes++;
        room.onBattle += BeginMatch;
        room.onDestroy += error => (room, reason) = (null, error);
    }
}
