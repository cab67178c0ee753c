using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>What is said at one place, as far as the game has heard it.</summary>
public sealed class Conversation(string room)
{
    private const string ReadKey = "Chat.Read.";

    private readonly List<ChatLine> said = [];
    private long readHere;

    /// <summary>The name of the conversation: see <see cref="ChatRoomName"/>.</summary>
    public string room { get; } = room;

    /// <summary>The one with whom the player talks alone; null where there are others.</summary>
    public RoomsList.Item? companion { get; internal set; }

    /// <summary>Whether the player and the companion aren't friends any more, so that there is nothing to do but read.</summary>
    public bool isClosed { get; internal set; }

    /// <summary>Whether only the companion speaks: neighbours don't listen.</summary>
    public bool isOneSided => ChatRoomName.IsOfNeighbour(room);

    /// <summary>All lines, the oldest first. What the server doesn't have yet comes last.</summary>
    public IReadOnlyList<ChatLine> lines => said;

    public ChatLine? last => said.LastOrDefault();

    /// <summary>What was said last, also before the game has asked for the lines.</summary>
    public ChatMsg? newest => last?.message ?? companion?.last;

    /// <summary>How many lines others have said since the player was here last. Nobody counts what everybody says.</summary>
    public int unreadCount => room == ChatRoomName.Common ? 0
        : CountUnread(line => line.message.senderId != SocialUtils.player.serverUserId);

    /// <summary>Whether there may be more to read than the game has heard, also before the newest line.</summary>
    internal bool mayMissLines
        => companion?.last is { } newest && CountUnread(_ => true) < newest.number - lastRead;

    /// <summary>
    /// The number of the last line that the player has read. It isn't remembered of rooms for matches: they end, and so does what was said there.
    /// </summary>
    private long lastRead => companion == null ? readHere : SocialUtils.player.binDataRaw.Get(ReadKey + room);

    /// <summary>
    /// The number of a line before which others are missing: the player was away for longer than one message tells. 0 if none are.
    /// </summary>
    internal long gap { get; private set; }

    /// <returns>Whether anything was new.</returns>
    internal bool SetRead()
    {
        var newest = said.Count == 0 ? 0 : said.Max(line => line.message.number);
        if (newest <= lastRead) return false;
        if (companion == null) readHere = newest;
        else SocialUtils.player.binDataRaw.Set(ReadKey + room, newest);
        return true;
    }

    /// <summary>Forgets what somebody has said whom the player doesn't want to hear any more.</summary>
    internal void Forget(long person) => said.RemoveAll(line => line.message.senderId == person);

    internal void Add(ChatLine line) => said.Add(line);

    /// <summary>Adds some lines that were said one after the other, the oldest first.</summary>
    /// <returns>Whether others may be missing before them.</returns>
    internal bool Hear(ChatMsg[] lines)
    {
        var isGap = lines.Length > 0 && MayMissLinesBefore(lines[0]);
        if (isGap) gap = lines[0].number;
        else if (lines.Length == 0 || lines[^1].number < gap) gap = 0;
        foreach (var line in lines) Hear(line);
        return isGap;
    }

    /// <returns>-1 for a line that isn't there.</returns>
    internal int CountBefore(ChatLine? line) => line == null ? -1 : said.IndexOf(line);

    /// <summary>Whether more was said between what the game has heard already and a line that it hasn't.</summary>
    private bool MayMissLinesBefore(ChatMsg line)
        => said.Exists(earlier => earlier.message.number > 0 && earlier.message.number < line.number)
            && !said.Exists(known => known.message.number == line.number);

    private int CountUnread(Predicate<ChatLine> counts)
    {
        var read = lastRead; // to look that up takes longer than all else here
        return said.Count(line => line.message.number > read && counts(line));
    }

    /// <summary>
    /// Adds a message. A line of the player's that has waited here is at its place then, and what was heard before isn't there twice.
    /// </summary>
    internal void Hear(ChatMsg message)
    {
        var line = said.Find(line => line.message.senderId == message.senderId && line.message.mark == message.mark) ?? new(message);
        said.Remove(line);
        line.message = message;
        line.isOnWay = false;
        line.refusal = null;
        var place = said.FindLastIndex(earlier => earlier.message.number > 0 && earlier.message.number < message.number) + 1;
        said.Insert(place, line);
    }
}

/// <summary>Something that somebody has said, or that the player is about to.</summary>
public sealed class ChatLine(ChatMsg message)
{
    /// <summary>The message as the server tells it, once the server has it.</summary>
    public ChatMsg message { get; internal set; } = message;

    /// <summary>Whether the line is on its way, so that the server doesn't have it yet.</summary>
    public bool isOnWay { get; internal set; }

    /// <summary>Why the server doesn't take the line: a reason of <see cref="ChatRefusal"/>. Such a line goes with the next start.</summary>
    public string? refusal { get; internal set; }
}
