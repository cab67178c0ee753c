using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>A chat with its known messages.</summary>
public sealed class Conversation(string room)
{
    private const string ReadKey = "Chat.Read.";

    private readonly List<ChatMessage> said = [];
    private long readHere;

    /// <summary>The name of the chat: see <see cref="ChatRoomName"/>.</summary>
    public string room { get; } = room;

    /// <summary>The other person in a private chat. Null in other chats, and until the server has sent the person's data.</summary>
    public RoomsList.Item? companion { get; internal set; }

    /// <summary>Whether the player and the other person are no longer friends, so that the chat is read-only.</summary>
    public bool isClosed { get; internal set; }

    /// <summary>Whether this is a chat with a neighbour, whom the player can't answer.</summary>
    public bool isOneSided => ChatRoomName.IsOfNeighbour(room);

    /// <summary>The known messages in chronological order, followed by the player's messages that the server hasn't accepted.</summary>
    public IReadOnlyList<ChatMessage> lines => said;

    public ChatMessage? last => said.LastOrDefault();

    /// <summary>The last message, which may be known even before the chat was loaded.</summary>
    public ChatMsg? newest => last?.message ?? companion?.last;

    /// <summary>The number of messages from others that the player hasn't read. Always 0 for the public chat.</summary>
    public int unreadCount => room == ChatRoomName.Common ? 0 : CountUnread(entry => entry.message.senderId != SocialUtils.player.serverUserId);

    /// <summary>Whether there may be unread messages that haven't been loaded.</summary>
    internal bool mayMissMessages => companion?.last is { } newest && CountUnread(_ => true) < newest.number - lastRead;

    /// <summary>The number of the last read message. It is saved only for private chats.</summary>
    private long lastRead => companion == null ? readHere : SocialUtils.player.binDataRaw.Get(ReadKey + room);

    /// <summary>The number of the first message after a gap in the known messages; 0 if there is no gap.</summary>
    internal long gap { get; private set; }

    /// <returns>Whether there were new messages.</returns>
    internal bool SetRead()
    {
        var newest = said.Count == 0 ? 0 : said.Max(entry => entry.message.number);
        if (newest <= lastRead) return false;
        if (companion == null) readHere = newest;
        else SocialUtils.player.binDataRaw.Set(ReadKey + room, newest);
        return true;
    }

    /// <summary>Removes the messages of a muted person.</summary>
    internal void Forget(long userId) => said.RemoveAll(entry => entry.message.senderId == userId);

    internal void Add(ChatMessage entry) => said.Add(entry);

    /// <summary>Adds consecutive messages, the oldest first.</summary>
    /// <returns>Whether messages may be missing between the earlier ones and the new ones.</returns>
    internal bool Receive(ChatMsg[] messages)
    {
        var isGap = messages.Length > 0 && MayMissMessagesBefore(messages[0]);
        if (isGap) gap = messages[0].number;
        else if (messages.Length == 0 || messages[^1].number < gap) gap = 0;
        foreach (var message in messages) Receive(message);
        return isGap;
    }

    /// <returns>The number of messages before this one; -1 if the chat doesn't contain it.</returns>
    internal int CountBefore(ChatMessage? entry) => entry == null ? -1 : said.IndexOf(entry);

    /// <summary>Whether there may be unknown messages between the known ones and this one.</summary>
    private bool MayMissMessagesBefore(ChatMsg message)
        => said.Exists(earlier => earlier.message.number > 0 && earlier.message.number < message.number)
            && !said.Exists(known => known.message.number == message.number);

    private int CountUnread(Predicate<ChatMessage> counts)
    {
        var read = lastRead; // looked up only once, because a look-up for each message would be slow
        return said.Count(entry => entry.message.number > read && counts(entry));
    }

    /// <summary>Inserts a message by its number, and replaces an earlier copy of it.</summary>
    internal void Receive(ChatMsg message)
    {
        var entry = said.Find(entry => entry.message.senderId == message.senderId && entry.message.mark == message.mark) ?? new(message);
        said.Remove(entry);
        entry.message = message;
        entry.isPending = false;
        entry.refusal = null;
        var place = said.FindLastIndex(earlier => earlier.message.number > 0 && earlier.message.number < message.number) + 1;
        said.Insert(place, entry);
    }
}

/// <summary>A message with the state of its delivery.</summary>
public sealed class ChatMessage(ChatMsg message)
{
    /// <summary>The message. Once the server has received it, this is the server's version.</summary>
    public ChatMsg message { get; internal set; } = message;

    /// <summary>Whether the server still has to accept or reject the message.</summary>
    public bool isPending { get; internal set; }

    /// <summary>The reason why the server hasn't accepted the message, from <see cref="ChatRefusal"/>; null if there is none.</summary>
    public string? refusal { get; internal set; }
}
