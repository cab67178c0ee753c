using VL2.ServerApi;

namespace Server.Social;

/// <summary>The administrators of the server. Everybody can see who they are, and chat with them without being their friend.</summary>
internal static class Administrators
{
    public static bool IsAdministrator(this GameServer server, long person) => server.owner.administrators.Has(person, server.players);

    /// <summary>Whether two players can chat in private.</summary>
    public static bool CanTalk(this GameServer server, long one, long other)
        => server.friendships.AreFriends(one, other) || server.IsAdministrator(one) || server.IsAdministrator(other);

    /// <summary>
    /// The players whom somebody's list of private chats shows besides friends. These are all administrators, and for an administrator also the
    /// players from their latest private chats.
    /// </summary>
    public static IEnumerable<long> FindOthersToTalk(this GameServer server, long person)
    {
        var others = server.owner.administrators.FindAll(server.players);
        if (server.IsAdministrator(person))
            others = others.Concat(server.chat.FindPrivate(person).Select(room => ChatRoomName.FindOther(room, person)).OfType<long>());
        return others.Where(other => other != person && server.playerSummaries.Find(other) is { hasLeft: false });
    }

    /// <summary>Returns a player's public choices as JSON, with a mark if the player is an administrator.</summary>
    /// <param name="choices">The choices as JSON, without the mark of administrators; null if there are none.</param>
    public static string ShowChoices(this GameServer server, long person, string? choices)
    {
        if (!server.IsAdministrator(person)) return choices ?? "";
        var shown = JSON.Deserialize<SharedDataTO>(choices) ?? new();
        shown.a = true;
        return JSON.Serialize(shown);
    }
}
