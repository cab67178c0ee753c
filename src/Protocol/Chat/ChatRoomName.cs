using System.Globalization;

namespace VL2.ServerApi;

/// <summary>The names of conversations, such as "Private.3.7" for the players 3 and 7.</summary>
public static class ChatRoomName
{
    /// <summary>The conversation of everybody on the server.</summary>
    public const string Common = "Common";

    private const string PrivateKind = "Private", RoomKind = "Room", TeamKind = "Team";

    /// <summary>The conversation of two people, in any order.</summary>
    public static string OfPair(long one, long other) => Write(PrivateKind, long.Min(one, other), long.Max(one, other));

    /// <summary>The conversation of everybody in a room for matches.</summary>
    public static string OfRoom(long room) => Write(RoomKind, room);

    /// <summary>The conversation of the people in a room who play in the same team.</summary>
    public static string OfTeam(long room, int team) => Write(TeamKind, room, team);

    public static bool IsRoom(string? name) => name?.StartsWith(RoomKind + ".", StringComparison.Ordinal) == true;

    public static bool IsTeam(string? name) => name?.StartsWith(TeamKind + ".", StringComparison.Ordinal) == true;

    /// <summary>
    /// Whether this is a conversation with a neighbour. Neighbours are computer players with negative ids. Such a conversation exists only in the
    /// player's client, and on no server.
    /// </summary>
    public static bool IsOfNeighbour(string name) => name.StartsWith(PrivateKind + ".-", StringComparison.Ordinal);

    /// <summary>The ids of the two people in a private conversation, the lower id first; null for all other names.</summary>
    public static (long one, long other)? ReadPair(string? name)
        => name?.Split('.') is [PrivateKind, var first, var second] && Read(first) is var one && Read(second) is var other
        && OfPair(one, other) == name && one != other
            ? (one, other) : null;

    /// <summary>The SQL patterns for all private conversations of a person. "%" stands for the id of the other person.</summary>
    public static (string first, string second) PatternsOf(long person) => ($"{PrivateKind}.{person}.%", $"{PrivateKind}.%.{person}");

    /// <summary>
    /// Returns the other person in a private conversation; null for all other conversations, and for those that this person isn't in.
    /// </summary>
    public static long? FindOther(string? name, long person)
        => ReadPair(name) is not var (one, other) ? null : person == one ? other : person == other ? one : null;

    private static string Write(string kind, params long[] numbers)
        => string.Join('.', numbers.Select(number => number.ToString(CultureInfo.InvariantCulture)).Prepend(kind));

    private static long Read(string number) => long.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var value) ? value : 0;
}
