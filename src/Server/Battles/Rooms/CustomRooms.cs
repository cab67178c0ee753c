using Server.Battles.Matchmaking;
using Server.Social;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Battles.Rooms;

/// <summary>
/// All rooms in which players agree on a match. A queue runs all changes one after the other, so a player is never in two rooms. Documents are read
/// before a change is queued: otherwise all rooms would wait while the database is unavailable.
/// </summary>
internal sealed class CustomRooms
{
    /// <summary>Milliseconds for which the seat of a disconnected player is kept.</summary>
    private const long TimeToReturn = 30_000;

    /// <summary>The maximum length of the room list. Nobody reads more.</summary>
    public const int MaxListed = 50;

    private static readonly TimeSpan period = TimeSpan.FromSeconds(1);

    private readonly MatchServer server;
    private readonly ActionQueue queue = new();
    private readonly RoomMapValidator maps;
    private readonly RoomRegistry registry;
    private readonly RoomMatches matches;

    /// <summary>Updates the rooms regularly, while there are any.</summary>
    private readonly RepeatedWork timer;

    public CustomRooms(MatchServer server, TimeProvider time)
    {
        this.server = server;
        timer = new(time, period);
        maps = new(server);
        registry = new(server);
        var composer = new Lazy<RoomMatchComposer>(() => new RoomMatchComposer(server.records, server.gameServer.economy, new Random()));
        matches = new(server, composer, OnMatchEnded);
        messages = new RoomMessageHandler(server, this, registry, new(server, composer));
    }

    /// <summary>Handles the messages of clients about rooms.</summary>
    public IMessageHandler messages { get; }

    /// <summary>The room in which the player is now.</summary>
    public CustomRoom? FindRoomOf(long person) => registry.people.GetValueOrDefault(person);

    public bool isEmpty => registry.people.Count == 0;

    /// <summary>
    /// Whether the player can find a room by this number, or by this name of a player in it. The room may still refuse to let them in.
    /// </summary>
    public bool Has(long person, string name)
    {
        try
        {
            return registry.Find(person, name) != null;
        }
        catch (RefusedException refusal)
        {
            return refusal.code != ErrorCode.NOT_FOUND;
        }
    }

    /// <summary>
    /// Returns the room list for a player. Rooms of close friends come first. The others alternate between the addresses of their hosts, so that
    /// nobody can fill the list alone.
    /// </summary>
    public OpenRoomsTO.RoomTO[] ListOpenRooms(long person)
    {
        var open = registry.all.Where(room => IsOpenTo(person, room)).OrderBy(room => room.FindListEntry(person)?.freeSeats == 0)
            .ThenByDescending(room => room.begin);
        var ranks = open.GroupBy(room => server.GetAddress(room.host)).SelectMany(rooms => rooms.Index());
        return [.. ranks.OrderBy(rank => !server.gameServer.friendships.AreUnmutedFriends(person, rank.Item.host)).ThenBy(rank => rank.Index)
            .Select(rank => rank.Item.FindListEntry(person)).OfType<OpenRoomsTO.RoomTO>().Take(MaxListed)];
    }

    private bool IsOpenTo(long person, CustomRoom room)
        => !room.kicked.Contains(person)
        && (room.isOpen || Array.Exists(room.people, member => server.gameServer.friendships.AreUnmutedFriends(person, member.person)));

    /// <summary>Lets a player into the room with this number or with a player of this name, or into a new room if the name is null.</summary>
    public void Enter(Sender sender, Parameters request, string? name)
    {
        registry.Enter(sender, request, name, queue);
        queue.Do(() => SetTimer(isNeeded: true));
    }

    /// <summary>Runs an action in the room of the player who sent the message. Messages from the player's other clients are ignored.</summary>
    public void Do(Sender sender, Action<CustomRoom> action) => queue.Do(() =>
    {
        if (FindRoomOf(sender.person) is { } room && room.Find(sender.person)?.client == sender.client) action(room);
    });

    /// <summary>Changes something in the room of the player who sent the message. The change can start a match.</summary>
    /// <param name="change">Returns whether anything has changed.</param>
    public void Change(Sender sender, Func<CustomRoom, bool> change) => Do(sender, room =>
    {
        if (!change(room)) return;
        if (RoomMatches.CanBegin(room) && room.isForTwo)
        {
            StartSearch(room);
            return;
        }
        room.SendState();
        if (RoomMatches.CanBegin(room)) Begin(room).LogErrors($"The match of room {room.id} can't begin");
    });

    /// <summary>
    /// Tells the clients of a room for two that both players are ready, and closes the room. The clients then search for opponents by themselves.
    /// </summary>
    private void StartSearch(CustomRoom room)
    {
        room.SendState();
        registry.Close(room);
    }

    private async Task Begin(CustomRoom room)
    {
        var latest = await matches.ReadPlayers(room); // other rooms aren't blocked meanwhile, and players can change their minds
        queue.Do(() =>
        {
            if (RoomMatches.CanBegin(room)) matches.Begin(room, latest);
        });
    }

    private void OnMatchEnded(CustomRoom room, long matchId, long[] winners) => queue.Do(() =>
    {
        if (room.matchId != matchId) return; // the room already plays its next match
        (room.matchId, room.winners) = (0, winners);
        room.SendState();
    });

    /// <summary>Checks a map that the host of a room has made, and chooses it for the room.</summary>
    /// <exception cref="RefusedException">The player isn't the host of a room or sends too many maps, or the map can't be played.</exception>
    public async Task UploadMap(long person, MapPackTO request)
    {
        if (FindRoomOf(person)?.host != person)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Only the host of a room can add a map", ErrorKey.NoRoom);
        var map = await maps.Read(person, request.pack ?? "");
        queue.Do(() =>
        {
            if (FindRoomOf(person) is not { } room || room.host != person) return;
            if (!RoomUpdater.SetMap(room, map, (Mode)request.mode, (ModType)request.winMode)) return;
            room.seats.ResetReady();
            room.SendState();
        });
    }

    /// <summary>Called when the state of an invitation to a seat changes. The seat is kept as long as the invited player may still come.</summary>
    public void OnAnswer(CustomRoom room, Invitation invitation, InvitationState state) => queue.Do(() =>
    {
        var person = invitation.to.id;
        if (state == InvitationState.Accepted && room.seats.IsInvited(person)) room.Expect(person, server.now);
        else if (state != InvitationState.Accepted && room.seats.OnAnswer(invitation, state)) room.SendState();
    });

    /// <summary>
    /// Called when a player searches for opponents together with a friend. If the friend still waits for the player in a room for two, the friend's
    /// client is told to search, too.
    /// </summary>
    public void OnSearch(MatchSeeker seeker) => queue.Do(() =>
    {
        if (ChatRoomName.FindOther(seeker.group, seeker.person) is not { } friend) return;
        if (FindRoomOf(friend) is not { isForTwo: true } room) return;
        if (!room.seats.IsInvited(seeker.person) || !room.seats.TakeSeat(seeker.user)) return;
        foreach (var seat in room.seats.people) seat.custom!.isReady = true;
        StartSearch(room);
    });

    /// <summary>Removes a player from their room, since they have gone elsewhere.</summary>
    public void Leave(long person)
        => queue.Do(() => registry.Remove(person, new() { code = ErrorCode.CUSTOM_KICKED, key = nameof(ErrorKey.RoomElsewhere) }));

    /// <summary>Called when a client has lost its connection. The player's seat is kept for a while.</summary>
    public void OnLost(long person, IClient client) => queue.Do(() =>
    {
        if (FindRoomOf(person) is { } room && room.Find(person) is { } member && member.client == client) room.LoseConnection(member, server.now);
    });

    /// <summary>
    /// Called when a new client of a player has connected. If a room still keeps the player's seat after a lost connection, the client is told.
    /// </summary>
    public void NotifyOfKeptSeat(long person, IClient newcomer)
    {
        if (FindRoomOf(person) == null) return;
        queue.Do(() =>
        {
            if (FindRoomOf(person) is { isForTwo: false } room && room.Find(person) is { client: null })
                newcomer.Send(new(MessageName.onCustomAwaits, JSON.Serialize(new CustomJoined { roomId = $"{room.id}", userId = person })));
        });
    }

    /// <summary>Closes all rooms, since the server shuts down.</summary>
    public void Close() => Close(_ => true);

    /// <summary>Closes the rooms without a running match.</summary>
    public void CloseIdle() => Close(room => room.matchId == 0);

    private void Close(Predicate<CustomRoom> isMeant) => queue.Do(() =>
    {
        foreach (var (person, room) in registry.people)
            if (isMeant(room)) registry.Remove(person, new() { code = ErrorCode.MAINTENANCE, key = nameof(ErrorKey.RoomServerEnds) });
        Update();
    });

    private void Update()
    {
        foreach (var (person, room) in registry.people)
            if (room.matchId == 0 && server.now - room.Find(person)?.lostSince > TimeToReturn) registry.Remove(person);
        foreach (var room in registry.all)
        {
            room.ReleaseLateSeats(server.now);
            if (room.seats.Follow(person => room.matchId != 0 && server.gameServer.presence.Get(person) == OnlineState.Playing)) room.SendState();
        }
        SetTimer(registry.people.Count > 0);
    }

    private void SetTimer(bool isNeeded) => timer.Set(isNeeded, () => queue.Do(Update));
}
