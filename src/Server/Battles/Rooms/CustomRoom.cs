using System.Collections.Immutable;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Battles.Rooms;

/// <summary>
/// A room in which players agree on a match. Each change is sent to everybody in the room. The class needs no locks, since <see cref="CustomRooms"/>
/// runs all changes one after the other.
/// </summary>
/// <param name="type">Custom, or the type of match for which two friends prepare here before they search for opponents together.</param>
internal sealed class CustomRoom(GameServer gameServer, long id, MapHeader map, BattleType type = BattleType.Custom)
{
    /// <summary>How many milliseconds a seat is kept for a player who is expected to join.</summary>
    private const long TimeToCome = 10_000;

    public readonly long id = id;
    public readonly BattleType type = type;
    public readonly RoomSettings settings = new(map, gameServer.economy.matches.tournament);
    public readonly RoomSeats seats = new(type == BattleType.Custom ? map.players! : map.players![..2]);

    /// <summary>The players who are expected to join, and until when their seats are kept.</summary>
    private readonly Dictionary<long, long> expected = [];

    /// <summary>Players whom the host has removed. They can return only if the host invites them. Thread-safe.</summary>
    public ImmutableHashSet<long> kicked { get; set; } = [];

    /// <summary>When the room was created, by the server's clock.</summary>
    public long begin { get; init; }

    /// <inheritdoc cref="RoomInfo.again"/>
    public bool again { get; init; }

    /// <summary>Whether this is a room in which two friends prepare before they search for opponents together.</summary>
    public bool isForTwo => type != BattleType.Custom;

    /// <summary>The player who chooses the rules.</summary>
    public long host { get; private set; }

    /// <summary>Whether the room is public. Private rooms are listed only for close friends.</summary>
    public bool isOpen { get; set; }

    /// <summary>The id of the match that the room plays; 0 between matches.</summary>
    public long matchId { get; set; }

    /// <summary>When the last match began; null before the first.</summary>
    public long? lastBegin { get; set; }

    /// <summary>The winners of the last match.</summary>
    public long[] winners { get; set; } = [];

    /// <summary>All players in the room, in the order in which they joined. Thread-safe.</summary>
    public RoomMember[] people { get; private set; } = [];

    /// <summary>The room's entry in the room list, for most players and for those with a reserved seat; null if the room isn't listed.</summary>
    private OpenRoomsTO.RoomTO? notice, noticeToInvited;

    public RoomMember? Find(long person) => Array.Find(people, member => member.person == person);

    /// <summary>Adds a player. They take a seat, unless none is free or they only want to watch.</summary>
    /// <returns>False if the player can't join.</returns>
    public bool Enter(RoomMember newcomer, bool watches)
    {
        expected.Remove(newcomer.person);
        if (isForTwo && (watches || host != 0 && !seats.IsInvited(newcomer.person))) return false;
        var hasSeat = !watches && seats.TakeSeat(newcomer.user);
        if (!hasSeat && !seats.Watch(newcomer.person, newcomer.user.name)) return false;
        people = [.. people, newcomer];
        if (host == 0) host = newcomer.person;
        return true;
    }

    /// <summary>Removes a player. If the host leaves, the connected player who joined first becomes the new host.</summary>
    public void Leave(RoomMember leaving)
    {
        people = Array.FindAll(people, member => member != leaving);
        seats.Leave(leaving.person);
        gameServer.presence.SetRoom(leaving.person, 0);
        if (leaving.person == host) host = (Array.Find(people, member => member.client != null) ?? people.FirstOrDefault())?.person ?? 0;
    }

    /// <summary>Called when a player's connection is lost. Their seat is kept.</summary>
    public void LoseConnection(RoomMember member, long now)
    {
        member.LoseConnection(now);
        // guests are expected again once the machine reconnects
        foreach (var seat in seats.FindAtMachine(member.person)) expected.Remove(seat.user.id);
        seats.LoseConnection(member.person);
        SendState();
    }

    /// <summary>Called when a player has reconnected. Guests who play at the same machine have to join again.</summary>
    public void Return(RoomMember member, IClient client, long now)
    {
        member.Return(client);
        seats.Return(member.person);
        foreach (var guest in seats.MarkGuestsAway(member.person)) Expect(guest, now);
    }

    public void Expect(long id, long now) => expected[id] = now + TimeToCome;

    /// <summary>Frees the seats of expected players who haven't come in time.</summary>
    public void ReleaseLateSeats(long now)
    {
        var hasChanged = false;
        foreach (var (id, _) in expected.Where(late => now >= late.Value).ToArray())
            if (expected.Remove(id)) hasChanged |= seats.Release(id);
        if (hasChanged) SendState();
    }

    /// <summary>Sends the state of the room to everybody in it, and updates the room list.</summary>
    public void SendState()
    {
        var message = new Message(MessageName.onUpdate, JSON.Serialize(Describe()));
        foreach (var member in people)
        {
            member.client?.Send(message);
            gameServer.presence.SetRoom(member.person, seats.countFree > 0 && !isForTwo ? id : 0, kicked.Count > 0 ? kicked : null);
        }
        var isListed = people.Length > 0 && !isForTwo;
        notice = isListed ? CreateListEntry(seats.countFree) : null;
        noticeToInvited = isListed ? CreateListEntry(seats.countFree + 1) : null;
    }

    /// <summary>The room's entry in the room list as this player sees it; null if the room isn't listed. Thread-safe.</summary>
    public OpenRoomsTO.RoomTO? FindListEntry(long person) => seats.IsInvited(person) ? noticeToInvited : notice;

    private OpenRoomsTO.RoomTO CreateListEntry(int freeSeats)
    {
        var leader = Find(host)!.user;
        return new()
        {
            roomId = id, hostName = leader.name, hostPremiumFlag = leader.premiumFlag,
            hostAvatarIndex = leader.avatarIndex, hostAvatarBorderIndex = leader.avatarBorderIndex,
            mapId = settings.map.mapId, freeSeats = freeSeats, people = people.Length, isPlaying = matchId != 0,
        };
    }

    public Result Describe()
    {
        seats.UpdateTimeLeft();
        var state = new Result
        {
            roomId = id,
            gameOwnerId = host,
            matcher = (int)type,
            players = seats.all.Length,
            connectedPlayers = seats.all,
            spectators = [.. seats.watchers],
            room = new() { isOpen = isOpen, matchId = matchId, again = again, winners = winners },
        };
        settings.WriteTo(state, hasGuests: seats.maxPerMachine > 1);
        return state;
    }
}

/// <summary>A player in a room, with a seat or as a spectator.</summary>
internal sealed class RoomMember(Session session, IClient client, Matching.UserInfo user)
{
    /// <summary>Name, looks and hero as they were when the player joined.</summary>
    public readonly Matching.UserInfo user = user;

    public readonly Session session = session;

    /// <summary>The client with which the player is in the room. Null while disconnected.</summary>
    public IClient? client { get; private set; } = client;

    /// <summary>When the connection was lost, by the server's clock; null while connected.</summary>
    public long? lostSince { get; private set; }

    public long person => session.person;

    public void LoseConnection(long now) => (client, lostSince) = (null, now);

    /// <summary>Called when the player is back with a new connection, or with another client.</summary>
    public void Return(IClient with)
    {
        if (client != with) NotifyRemoved(new() { code = ErrorCode.CUSTOM_KICKED, key = nameof(ErrorKey.RoomElsewhere) });
        (client, lostSince) = (with, null);
    }

    /// <summary>Tells the player's client that it no longer belongs to the room.</summary>
    public void NotifyRemoved(Error reason) => client?.Send(new(MessageName.onCustomLeave, JSON.Serialize(reason)));
}
