using KX.Content;
using KX.Engine;
using Stage.Texts;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>
/// The chat messages of bot friends, the computer players in the friends list. The player's profile stores the keys and times of the texts, so that
/// the messages appear on all devices and in the current language.
/// </summary>
internal static class BotFriendMessages
{
    private const string Key = "Chat.Neighbour.";

    private static LocalProfile player => SocialUtils.player;

    /// <summary>Adds a message from a bot friend. Each text is sent only once.</summary>
    public static void Send(BotFriendInfo botFriend, LocalizationKey text)
    {
        var key = GetKey(botFriend) + text;
        if (player.binDataRaw.Get(key) == 0) player.binDataRaw.Set(key, WallClock.UtcNow.ToUnixTimeSeconds());
    }

    /// <summary>The chats with all bot friends who have sent something.</summary>
    public static IEnumerable<Conversation> ReadAll() => FriendsManager.GetBots().Select(Read).Where(conversation => conversation.lines.Count > 0);

    public static Conversation Read(string room) => ReadAll().FirstOrDefault(conversation => conversation.room == room) ?? new(room);

    /// <summary>Reads the messages of a bot friend, without texts that are unknown to this version of the game.</summary>
    private static Conversation Read(BotProfile botFriend)
    {
        var (userId, name, avatar) = (botFriend.serverUserId, botFriend.userName, botFriend.avatarIndex);
        var room = ChatRoomName.OfPair(player.serverUserId, userId);
        var conversation = new Conversation(room) { companion = new() { room = room, userId = userId, name = name, avatarIndex = avatar } };
        var said = player.binDataRaw.Find(GetKey(botFriend.info)).Where(entry => Localization.Has(entry.rest));
        foreach (var (text, time) in said.OrderBy(entry => entry.value))
            conversation.Add(new(new() { room = room, senderId = userId, sender = name, msg = Localization.Get(text), ts = time, number = time }));
        return conversation;
    }

    private static string GetKey(BotFriendInfo botFriend) => $"{Key}{botFriend.id}.";
}
