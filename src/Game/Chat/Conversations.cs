using System.Globalization;
using VL2.Database.Map;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>The player's chats and muted people.</summary>
public sealed class Conversations
{
    /// <summary>The maximum number of messages in memory, where each chat counts as one more message.</summary>
    private const int MaxLines = 10_000;

    private readonly Dictionary<string, Conversation> all = [];

    /// <summary>Private chats in which the player can write, the most recent first. Chats with muted people aren't included.</summary>
    public IEnumerable<Conversation> friends
        => all.Values.Where(conversation => !conversation.isClosed && IsUnmuted(conversation))
            .OrderByDescending(conversation => conversation.newest?.ts);

    /// <summary>The chats of the current room: one for everyone, and one for the player's team if it has several members.</summary>
    public IEnumerable<Conversation> here
    {
        get
        {
            if (CustomGameManager.GetRoom() is not { } room) yield break;
            var number = long.Parse(room.id, CultureInfo.InvariantCulture);
            yield return Get(ChatRoomName.OfRoom(number));
            if (room.matchingResult.mode != Mode.COOP || Array.Find(room.slots, slot => slot.user.id == room.userId) is not { info.team: var team })
                yield break;
            var hasMates = room.slots.Count(slot => slot.user.id > 0 && slot.info.team == team) > 1;
            if (hasMates) yield return Get(ChatRoomName.OfTeam(number, (int)team));
        }
    }

    /// <summary>The chats of the player's room, followed by private chats, the most recent first. Chats with muted people aren't included.</summary>
    public IEnumerable<Conversation> own => here.Concat(friends.Concat(BotFriendMessages.ReadAll())
        .Concat(all.Values.Where(conversation => conversation is { isClosed: true, last: not null } && IsUnmuted(conversation)))
        .OrderByDescending(conversation => conversation.newest?.ts));

    /// <summary>Whether there is a chat in which the player can write, apart from the public one.</summary>
    public bool hasContacts => friends.Any() || here.Any();

    /// <summary>The people whom the player has muted.</summary>
    public RoomsList.Item[] muted { get; private set; } = [];

    /// <summary>The number of unread messages in the chats of <see cref="own"/>.</summary>
    public int unreadCount => own.Sum(conversation => conversation.unreadCount);

    /// <summary>Whether there are too many messages in memory.</summary>
    internal bool isOverLimit => all.Values.Sum(conversation => 1 + conversation.lines.Count) > MaxLines;

    public bool IsMuted(long userId) => Array.Exists(muted, silent => silent.userId == userId);

    public Conversation Get(string room)
    {
        if (ChatRoomName.IsOfNeighbour(room)) return BotFriendMessages.Read(room);
        if (!all.TryGetValue(room, out var conversation)) all.Add(room, conversation = new(room));
        return conversation;
    }

    /// <summary>Processes the server's list of private chats and muted people, and closes the chats with former friends.</summary>
    internal void Take(RoomsList list)
    {
        muted = list.muted ?? [];
        foreach (var conversation in all.Values) conversation.isClosed = conversation.companion is { } other && HasParted(other.userId);
        foreach (var friend in list.list ?? [])
            if (friend.room is { } room) (Get(room).companion, Get(room).isClosed) = (friend, false);
    }

    /// <summary>Removes the messages of a muted person.</summary>
    internal void Forget(long userId)
    {
        foreach (var conversation in all.Values) conversation.Forget(userId);
    }

    internal void Clear() => all.Clear();

    /// <summary>
    /// Whether the private chat with a person must be closed, because they are no longer a friend. The server's list of chats doesn't show this
    /// reliably, because it omits old chats if there are too many.
    /// </summary>
    private static bool HasParted(long userId)
        => FriendsManager.Find(userId) is not { isFriend: true } && !SocialUtils.player.sharedData.isAdministrator;

    /// <summary>Whether a chat is a private one with someone who isn't muted.</summary>
    private bool IsUnmuted(Conversation conversation) => conversation.companion is { } other && !IsMuted(other.userId);
}
