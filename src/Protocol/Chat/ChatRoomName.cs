using System.Globalization;

namespace VL2.ServerApi;

/// <summary>The names of conversations: the kind, and the ids of its people, room or team.</summary>
public static class ChatRoomName
{
    /// <summary>Everybody on the server can talk there.</summary>
    public const string Common = "Common";

    private const string PrivateKind = "Private", RoomKind = "Room", TeamKind = "Team";

    /// <summary>The conversation of two people, in any order.</summary>
    public static string OfPair(long one, long other) => Write(PrivateKind, long.Min(one, other), long.Max(one, other));

    /// <summary>The conversation of all who are in a room for matches.</summary>
    public static string OfRoom(long room) => Write(RoomKind, room);

    /// <summary>The conversation of those in a room who play together.</summary>
    public static string OfTeam(long room, int team) => Write(TeamKind, room, team);

    public static bool IsRoom(string? name) => name?.StartsWith(RoomKind + ".", StringComparison.Ordinal) == true;

    public static bool IsTeam(string? name) => name?.StartsWith(TeamKind + ".", StringComparison.Ordinal) == true;

    /// <summary>
    /// Whether it is a conversation with a neighbour, who has a negative id. It exists only in the player's game, and on no server.
    /// </summary>
    public static bool IsOfNeighbour(string name) => name.StartsWith(PrivateKind + ".-", StringComparison.Ordinal);

    /// <summary>The two people of a private conversation, the smaller id first. Null for other conversations, and for invalid names.</summary>
    public static (long one, long other)? ReadPair(string? name)
        => name?.Split('.') is [PrivateKind, var first, var second] && Read(first) is var one && Read(second) is var other
        && OfPair(one, other) == name && one != other
            ? (one, other) : null;

    /// <summary>The SQL patterns for all private conversations of a person: "%" stands for the other one.</summary>
    public static (string first, string second) PatternsOf(long person) => ($"{PrivateKind}.{person}.%", $"{PrivateKind}.%.{person}");

    /// <summary>The other person in a private conversation. Null for other conversations, and for those of other people.</summary>
    public static long? FindOther(string? name, long person)
        => ReadPair(name) is not var (one, other) ? null : person == one ? other : person == other ? one : null;

    private static string Write(string kind, params long[] numbers)
        => string.Join('.', numbers.Select(number => number.ToString(CultureInfo.InvariantCulture)).Prepend(kind));

    private static long Read(string number) => long.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var value) ? value : 0;
}
