using VL2.ServerApi;

namespace Server.Social;

/// <summary>Those who look after the server. Everybody sees that of them, and can talk with them without being their friend.</summary>
internal static class Administrators
{
    public static bool IsAdministrator(this GameServer server, long person) => server.owner.administrators.Has(person, server.people);

    /// <summary>Whether two people can talk alone.</summary>
    public static bool CanTalk(this GameServer server, long one, long other)
        => server.friendships.AreFriends(one, other) || server.IsAdministrator(one) || server.IsAdministrator(other);

    /// <summary>With whom somebody can talk alone beside their friends: those who look after the server, and whoever has written to these.</summary>
    public static IEnumerable<long> FindOthersToTalk(this GameServer server, long person)
    {
        var others = server.owner.administrators.FindAll(server.people);
        if (server.IsAdministrator(person))
            others = others.Concat(server.chat.FindPrivate(person).Select(room => ChatRoomName.FindOther(room, person)).OfType<long>());
        return others.Where(other => other != person && server.faces.Find(other) is { hasLeft: false });
    }

    /// <summary>What everybody sees of somebody beside their name.</summary>
    /// <param name="choices">What they have chosen of that.</param>
    public static string ShowChoices(this GameServer server, long person, string? choices)
    {
        if (!server.IsAdministrator(person)) return choices ?? "";
        var shown = JSON.Deserialize<SharedChoices>(choices) ?? new();
        shown.a = true;
        return JSON.Serialize(shown);
    }
}
