using System.Collections.Immutable;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Battles.Custom;

/// <summary>
/// A room in which people agree on a match. Everybody there hears of each change as it comes. It has no locks: <see cref="CustomRooms"/> lets one
/// thing happen after the other.
/// </summary>
/// <param name="type">Custom, or the kind of match for which two friends get ready here: then they go on to look for others together.</param>
internal sealed class CustomRoom(GameServer gameServer, long id, MapHeader map, BattleType type = BattleType.Custom)
{
    /// <summary>How many milliseconds a place is kept for somebody who has said that they come.</summary>
    private const long TimeToCome = 10_000;

    public readonly long id = id;
    public readonly BattleType type = type;
    public readonly RoomRules rules = new(map, gameServer.economy.matches.tournament);
    public readonly RoomSeats seats = new(type == BattleType.Custom ? map.players! : map.players![..2]);

    /// <summary>For whom a place is kept, and until when.</summary>
    private readonly Dictionary<long, long> expected = [];

    /// <summary>People whom the host has sent away. They come back only if somebody invites them. Any thread may read it.</summary>
    public ImmutableHashSet<long> thrownOut { get; set; } = [];

    /// <summary>When the room was opened, by the server's clock.</summary>
    public long begin { get; init; }

    /// <inheritdoc cref="RoomInfo.again"/>
    public bool again { get; init; }

    /// <summary>Whether only two friends come here, and there is nothing to choose but their heroes.</summary>
    public bool isForTwo => type != BattleType.Custom;

    /// <summary>Who chooses what is played.</summary>
    public long host { get; private set; }

    /// <summary>Whether the room stands in the list, and everybody can come.</summary>
    public bool isOpen { get; set; }

    /// <summary>The match in which they play; 0 while they are all here.</summary>
    public long matchId { get; set; }

    /// <summary>When their last match began; null before the first.</summary>
    public long? lastBegin { get; set; }

    /// <summary>Who has won their last match.</summary>
    public long[] winners { get; set; } = [];

    /// <summary>All who are here, in the order in which they have come. Any thread may read it.</summary>
    public Roommate[] people { get; private set; } = [];

    /// <summary>What lists say of it to everybody, and to those for whom a seat is kept; null while nobody is here.</summary>
    private OpenRoomsTO.RoomTO? notice, noticeToInvited;

    public Roommate? Find(long person) => Array.Find(people, mate => mate.person == person);

    /// <summary>Somebody comes. They take a seat, unless none is free or they only want to watch.</summary>
    /// <returns>False if there is no place for them at all.</returns>
    public bool Enter(Roommate newcomer, bool watches)
    {
        expected.Remove(newcomer.person);
        if (isForTwo && (watches || host != 0 && !seats.IsInvited(newcomer.person))) return false;
        var hasSeat = !watches && seats.Sit(newcomer.user);
        if (!hasSeat && !seats.Watch(newcomer.person, newcomer.user.name)) return false;
        people = [.. people, newcomer];
        if (host == 0) host = newcomer.person;
        return true;
    }

    /// <summary>A host who leaves hands over to whoever has been here longest.</summary>
    public void Leave(Roommate leaving)
    {
        people = Array.FindAll(people, mate => mate != leaving);
        seats.Leave(leaving.person);
        gameServer.presence.SetRoom(leaving.person, 0);
        if (leaving.person == host) host = (Array.Find(people, mate => mate.client != null) ?? people.FirstOrDefault())?.person ?? 0;
    }

    /// <summary>Somebody's line is lost, and their place waits for them.</summary>
    public void LoseLine(Roommate mate, long now)
    {
        mate.LoseLine(now);
        foreach (var seat in seats.FindAtMachine(mate.person)) expected.Remove(seat.user.id); // all wait for the same line now, however long
        seats.LoseLine(mate.person);
        Tell();
    }

    /// <summary>
    /// Somebody is back. If it is another game, it knows nothing of those who played beside them. So these have to come by themselves.
    /// </summary>
    public void Return(Roommate mate, IClient client, long now)
    {
        mate.Return(client);
        seats.Return(mate.person);
        foreach (var guest in seats.AwaitGuests(mate.person)) Expect(guest, now);
    }

    public void Expect(long id, long now) => expected[id] = now + TimeToCome;

    /// <summary>Frees the places of those who were expected and haven't come.</summary>
    public void FreeLate(long now)
    {
        var hasChanged = false;
        foreach (var (id, _) in expected.Where(late => now >= late.Value).ToArray())
            if (expected.Remove(id)) hasChanged |= seats.Release(id);
        if (hasChanged) Tell();
    }

    /// <summary>Everybody hears how it stands now.</summary>
    public void Tell()
    {
        var message = new Message(MessageName.onUpdate, JSON.Serialize(Describe()));
        foreach (var mate in people)
        {
            mate.client?.Send(message);
            gameServer.presence.SetRoom(mate.person, seats.countFree > 0 && !isForTwo ? id : 0, thrownOut.Count > 0 ? thrownOut : null);
        }
        var isListed = people.Length > 0 && !isForTwo;
        notice = isListed ? Announce(seats.countFree) : null;
        noticeToInvited = isListed ? Announce(seats.countFree + 1) : null;
    }

    /// <summary>What a list says of it to somebody; null if it isn't there. Any thread may ask.</summary>
    public OpenRoomsTO.RoomTO? FindNotice(long person) => seats.IsInvited(person) ? noticeToInvited : notice;

    private OpenRoomsTO.RoomTO Announce(int freeSeats)
    {
        var leader = Find(host)!.user;
        return new()
        {
            roomId = id, hostName = leader.name, hostPremiumFlag = leader.premiumFlag,
            hostAvatarIndex = leader.avatarIndex, hostAvatarBorderIndex = leader.avatarBorderIndex,
            mapId = rules.map.mapId, freeSeats = freeSeats, people = people.Length, isPlaying = matchId != 0,
        };
    }

    public Result Describe()
    {
        seats.CountDown();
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
        rules.WriteTo(state, hasGuests: seats.mostAtMachine > 1);
        return state;
    }
}

/// <summary>Somebody who is in a room, to play or to watch.</summary>
internal sealed class Roommate(Session session, IClient client, Matching.UserInfo user)
{
    /// <summary>Name, looks and hero as they were when the person came.</summary>
    public readonly Matching.UserInfo user = user;

    public readonly Session session = session;

    /// <summary>The game with which they are there. Null while its line is lost.</summary>
    public IClient? client { get; private set; } = client;

    /// <summary>When the line was lost, by the server's clock.</summary>
    public long? lostSince { get; private set; }

    public long person => session.person;

    public void LoseLine(long now) => (client, lostSince) = (null, now);

    /// <summary>The person is back with a new line, or with another copy of the game.</summary>
    public void Return(IClient with)
    {
        if (client != with) Dismiss(new() { code = ErrorCode.CUSTOM_KICKED, key = nameof(ErrorKey.RoomElsewhere) });
        (client, lostSince) = (with, null);
    }

    /// <summary>Tells the player's game that they aren't in the room any more.</summary>
    public void Dismiss(Error reason) => client?.Send(new(MessageName.onCustomLeave, JSON.Serialize(reason)));
}
