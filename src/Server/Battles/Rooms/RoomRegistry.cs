using System.Collections.Concurrent;
using System.Security.Cryptography;
using Server.Accounts;
using Server.Battles.Matchmaking;
using Server.People;
using Server.Store;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Battles.Rooms;

/// <summary>Creates rooms, lets players join them, and knows which room each player is in.</summary>
internal sealed class RoomRegistry(MatchServer server)
{
    private const int MaxRooms = 2000;

    /// <summary>
    /// How many rooms the players at one address can host at the same time: enough for a school. A limit for each player wouldn't stop anybody from
    /// taking all rooms, since new accounts cost nothing.
    /// </summary>
    private const int MaxPerAddress = 200;

    private readonly ConcurrentDictionary<long, CustomRoom> rooms = new(), places = new();

    /// <summary>
    /// Makes a player's requests to open or join a room wait for each other. After a reconnection, a player can send a new request while an earlier
    /// one still waits for the database.
    /// </summary>
    private readonly KeyLocks<long> joinLocks = new();

    /// <summary>
    /// Limits how many wrong room numbers a player can try in a day, since anybody who knows the number of a private room can join it.
    /// </summary>
    private readonly CodeAttemptLimit codeAttemptLimit
        = new(server.gameServer.clock, new AttemptCounters(), "room", ofPerson: 50, ofAddress: int.MaxValue);

    public ICollection<CustomRoom> all => rooms.Values;

    /// <summary>The room of each player who is in one.</summary>
    public IReadOnlyDictionary<long, CustomRoom> people => places;

    /// <param name="request">Contains the map that the player wants, and the type of match.</param>
    private CustomRoom Open(long person, Parameters request)
    {
        if (server.isEnding) throw new RefusedException(ErrorCode.MAINTENANCE, "The server ends", ErrorKey.RoomServerEnds);
        var address = server.GetAddress(person);
        if (rooms.Count >= MaxRooms || rooms.Values.Count(room => server.GetAddress(room.host) == address) >= MaxPerAddress)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "There are too many rooms", ErrorKey.RoomsFull);
        var type = request.matcher == (int)BattleType.Unranked2x2 ? BattleType.Unranked2x2 : BattleType.Custom;
        var map = server.records.Get<MapHeader>(RoomSettings.IsSelectable)
            .OrderBy(map => (map.mapId != request.mapId, map.players!.Length, map.mapId)).First();
        int number;
        do number = RandomNumberGenerator.GetInt32(100_000_000, 1_000_000_000);
        while (rooms.ContainsKey(number));
        return new(server.gameServer, number, map, type) { begin = server.now, again = request.again };
    }

    /// <param name="name">The number of the room, or the name of a player in it; empty for the room that the player is already in.</param>
    public CustomRoom Find(long person, string name)
    {
        var room = (name == "" ? places.GetValueOrDefault(person) : FindByNumber(person, name) ?? FindByPerson(person, name))
            ?? throw NoRoom();
        CheckNotKicked(person, room);
        return room;
    }

    /// <summary>Lets a player join a room or return to it, and tells everybody there.</summary>
    /// <param name="name">See <see cref="Find"/>; null to create a new room.</param>
    /// <param name="queue">The queue of all room changes. The player is added to the room there, once all documents have been read.</param>
    public void Enter(Sender sender, Parameters request, string? name, ActionQueue queue) => Try(sender, request, name, () =>
    {
        using var joinLock = joinLocks.Enter(sender.person).GetBlocking();
        server.gameServer.rulebook.Check(request.exact);
        var room = name == null ? null : Find(sender.person, name);
        var user = room?.Find(sender.person)?.user ?? server.gameServer.DescribeFighter(sender.person, request.heroClientId).GetBlocking()
            ?? throw new RefusedException(ErrorCode.NOT_AUTHORIZED, "The player is no longer connected");
        queue.Do(() => Try(sender, request, name, () =>
        {
            if (room is { people.Length: 0 }) throw NoRoom(); // everybody has left meanwhile
            if (room != null) CheckNotKicked(sender.person, room); // the host may have removed this player meanwhile
            Enter(sender, user, room ?? Open(sender.person, request), request.watches);
        }));
    });

    private void Enter(Sender sender, UserInfo user, CustomRoom room, bool watches)
    {
        var known = room.Find(sender.person);
        if (known != null) room.Return(known, sender.client, server.now);
        else Add(new(sender.session, sender.client, user), room, watches);
        sender.client.Send(new(MessageName.onCustomJoin, JSON.Serialize(new CustomJoined { roomId = $"{room.id}", userId = sender.person })));
        room.SendState();
        if (known == null) server.spectatorAccess.ShowMatch(room, room.Find(sender.person)!);
    }

    /// <summary>Runs the action. A player who is refused is moved to another server if possible, and otherwise told why.</summary>
    private void Try(Sender sender, Parameters request, string? name, Action enter)
    {
        try
        {
            enter();
        }
        catch (RefusedException refusal)
        {
            if (refusal.code is ErrorCode.NOT_FOUND or ErrorCode.NEED_CLIENT_UPGRADE or ErrorCode.MAINTENANCE) // another server may decide otherwise
                server.serverSelector.MoveToRoom(sender, name, request.exact, () => Refuse(sender, refusal));
            else Refuse(sender, refusal);
        }
        catch (Exception error) when (Background.IsTransient(error)) // documents can't be read now, and the client waits for an answer
        {
            Refuse(sender, new(ErrorCode.INTERNAL_ERROR, error.Message, ErrorKey.CantSave));
        }
    }

    public static void Refuse(Sender sender, RefusedException refusal)
    {
        var answer = new ResponseData<ModelTO> { error = refusal.ToError() };
        sender.client.Send(new(MessageName.onCustomJoinFailed, JSON.Serialize(answer)));
    }

    /// <summary>Removes a player from their room, and the room when it is empty.</summary>
    /// <param name="reason">Sent to the player's client; null to send nothing.</param>
    public void Remove(long person, Error? reason = null)
    {
        if (!places.TryRemove(person, out var room) || room.Find(person) is not { } member) return;
        if (reason != null) member.NotifyRemoved(reason);
        room.Leave(member);
        room.SendState();
        // players in the room can watch the match without a delay, but only as long as they are in the room
        server.matches.Find(room.matchId)?.ChangeAudience(matchSpectators => matchSpectators.StopWatching(person));
        if (room.people.Length > 0) return;
        rooms.TryRemove(room.id, out _);
        server.invitations.Withdraw(room.id);
    }

    /// <summary>Closes a room for two without telling its players, since their clients leave by themselves to search for opponents.</summary>
    public void Close(CustomRoom room)
    {
        foreach (var member in room.people)
        {
            places.TryRemove(member.person, out _);
            room.Leave(member);
        }
        rooms.TryRemove(room.id, out _);
        server.invitations.Withdraw(room.id);
    }

    private void Add(RoomMember newcomer, CustomRoom room, bool watches)
    {
        if (!room.Enter(newcomer, watches)) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The room is full", ErrorKey.RoomFull);
        Remove(newcomer.person);
        places[newcomer.person] = rooms[room.id] = room;
        server.invitations.Accept(newcomer.person, room.id); // an invitation counts as accepted, however the player has joined
    }

    private CustomRoom? FindByNumber(long person, string text)
        => long.TryParse(text.Replace(" ", ""), out var number) ? codeAttemptLimit.Find(person, "", () => rooms.GetValueOrDefault(number)) : null;

    private static void CheckNotKicked(long person, CustomRoom room)
    {
        if (room.kicked.Contains(person)) throw new RefusedException(ErrorCode.CUSTOM_KICKED, "The host has removed the player from this room");
    }

    private static RefusedException NoRoom() => new(ErrorCode.NOT_FOUND, "There is no such room", ErrorKey.NoRoom);

    /// <summary>The room of the player with this name. Only close friends can find a private room by name.</summary>
    private CustomRoom? FindByPerson(long person, string name)
        => server.gameServer.players.Find(Key.OfName(name)).GetBlocking() is { } other && places.GetValueOrDefault(other) is { } room
        && (room.isOpen || server.gameServer.friendships.AreUnmutedFriends(person, other)) ? room : null;
}
