using KX.Content;
using KX.Engine;
using Stage.Texts;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>
/// What neighbours have said to the player. No server has a part in it: the profile remembers which texts these were, and when each was said. So the
/// player finds them on all their machines, and reads them in their language.
/// </summary>
internal static class NeighbourWords
{
    private const string Key = "Chat.Neighbour.";

    private static LocalProfile player => SocialUtils.player;

    /// <summary>Lets a neighbour say something. Nobody says the same thing twice.</summary>
    public static void Say(BotFriendInfo neighbour, LocalizationKey text)
    {
        var key = GetKey(neighbour) + text;
        if (player.binDataRaw.Get(key) == 0) player.binDataRaw.Set(key, WallClock.UtcNow.ToUnixTimeSeconds());
    }

    /// <summary>The conversations with all neighbours who have said anything.</summary>
    public static IEnumerable<Conversation> ReadAll() => FriendsManager.GetBots().Select(Read).Where(talk => talk.lines.Count > 0);

    public static Conversation Read(string room) => ReadAll().FirstOrDefault(talk => talk.room == room) ?? new(room);

    /// <summary>Reads what a neighbour has said, but for texts that only another version of the game knows.</summary>
    private static Conversation Read(BotProfile neighbour)
    {
        var (userId, name, face) = (neighbour.serverUserId, neighbour.userName, neighbour.avatarIndex);
        var room = ChatRoomName.OfPair(player.serverUserId, userId);
        var talk = new Conversation(room) { companion = new() { room = room, userId = userId, name = name, avatarIndex = face } };
        var said = player.binDataRaw.Find(GetKey(neighbour.info)).Where(line => Localization.Has(line.rest));
        foreach (var (text, time) in said.OrderBy(line => line.value))
            talk.Add(new(new() { room = room, senderId = userId, sender = name, msg = Localization.Get(text), ts = time, number = time }));
        return talk;
    }

    private static string GetKey(BotFriendInfo neighbour) => $"{Key}{neighbour.id}.";
}
