using System.Globalization;

namespace VL2.ServerApi;

/// <summary>What conversations are called: a kind, and the numbers of whom or what it belongs to.</summary>
public static class ChatRoomName
{
    /// <summary>Everybody on the server can talk there.</summary>
    public const string Common = "Common";

    private const string PrivateKind = "Private", RoomKind = "Room", TeamKind = "Team";

    /// <summary>The conversation of two people, whoever of them asks.</summary>
    public static string OfPair(long one, long other) => Write(PrivateKind, long.Min(one, other), long.Max(one, other));

    /// <summary>The conversation of all who are in a room for matches.</summary>
    public static string OfRoom(long room) => Write(RoomKind, room);

    /// <summary>The conversation of those in a room who play together.</summary>
    public static string OfTeam(long room, int team) => Write(TeamKind, room, team);

    public static bool IsRoom(string? name) => name?.StartsWith(RoomKind + ".", StringComparison.Ordinal) == true;

    public static bool IsTeam(string? name) => name?.StartsWith(TeamKind + ".", StringComparison.Ordinal) == true;

    /// <summary>
    /// Whether a neighbour speaks there: they have negative numbers. Only the game of the player knows such a conversation, and no server.
    /// </summary>
    public static bool IsOfNeighbour(string name) => name.StartsWith(PrivateKind + ".-", StringComparison.Ordinal);

    /// <summary>
    /// The two people of a private conversation, the smaller number first. Null for all others, and for names that nobody writes like that.
    /// </summary>
    public static (long one, long other)? ReadPair(string? name)
        => name?.Split('.') is [PrivateKind, var first, var second] && Read(first) is var one && Read(second) is var other
        && OfPair(one, other) == name && one != other
            ? (one, other) : null;

    /// <summary>How databases find the private conversations of a person: "%" stands for the other one.</summary>
    public static (string first, string second) PatternsOf(long person) => ($"{PrivateKind}.{person}.%", $"{PrivateKind}.%.{person}");

    /// <summary>With whom a person talks in a private conversation. Null for all other conversations, and for those of other people.</summary>
    public static long? FindOther(string? name, long person)
        => ReadPair(name) is not var (one, other) ? null : person == one ? other : person == other ? one : null;

    private static string Write(string kind, params long[] numbers)
        => string.Join('.', numbers.Select(number => number.ToString(CultureInfo.InvariantCulture)).Prepend(kind));

    private static long Read(string number) => long.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var value) ? value : 0;
}
