using System.Collections.Concurrent;
using System.Security.Cryptography;
using Server.Accounts;
using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Battles.Custom;

/// <summary>Opens rooms, and finds them for those who may come in.</summary>
/// <param name="findRoomOf">Where somebody is.</param>
internal sealed class RoomReception(MatchServer server, Func<long, CustomRoom?> findRoomOf)
{
    private const int MostRooms = 2000;

    private readonly ConcurrentDictionary<long, CustomRoom> rooms = new();

    /// <summary>A number opens also a room that isn't open to everybody, so nobody may try them all.</summary>
    private readonly Guesses guesses = new(server.game.clock, ofPerson: 50, ofAddress: int.MaxValue);

    public ICollection<CustomRoom> all => rooms.Values;

    /// <param name="mapId">With which it begins, if that is a choice.</param>
    public CustomRoom Open(int mapId)
    {
        if (rooms.Count >= MostRooms) throw new Refusal(ErrorCode.NOT_AVAILABLE, "There are too many rooms", "RoomsFull");
        var map = server.records.Get<MapHeader>(RoomRules.IsChoice).OrderBy(map => (map.mapId != mapId, map.players!.Length, map.mapId)).First();
        int number;
        do number = RandomNumberGenerator.GetInt32(100_000_000, 1_000_000_000);
        while (rooms.ContainsKey(number));
        return new(server.game, number, map);
    }

    /// <summary>Somebody is there, so that others can find it.</summary>
    public void Keep(CustomRoom room) => rooms[room.id] = room;

    public void Close(CustomRoom room) => rooms.TryRemove(room.id, out _);

    /// <param name="name">The number of the room, or the name of somebody who is there.</param>
    public CustomRoom Find(long person, string name)
    {
        var room = long.TryParse(name, out var number) ? guesses.Find(person, "", () => rooms.GetValueOrDefault(number)) : FindByPerson(person, name);
        if (room == null) throw new Refusal(ErrorCode.NOT_FOUND, "There is no such room", "NoRoom");
        if (room.thrownOut.Contains(person) && !room.seats.IsInvited(person)) throw new Refusal(ErrorCode.CUSTOM_KICKED, "The host doesn't want them there");
        return room;
    }

    /// <summary>Friends find each other also in rooms that aren't open to everybody.</summary>
    private CustomRoom? FindByPerson(long person, string name) => server.game.people.Find(Key.OfName(name)) is { } other && findRoomOf(other) is { } room
        && (room.isOpen || server.game.friendships.AreFriends(person, other)) ? room : null;
}
