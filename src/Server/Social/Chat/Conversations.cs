using KX.Engine;
using Server.Battles;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>
/// Receives the lines of the chat, and sends them to the players who may read them. This happens in separate queues, so that commands of matches
/// don't wait for it.
/// </summary>
internal sealed class Conversations : IHearing
{
    /// <summary>The maximum size of a list in a message, in bytes. The rest of the message needs less than 1000.</summary>
    private const int MostBytes = MessageCodec.LongestMessage - 1000;

    /// <summary>
    /// How many players a line is sent to before a short pause. Sending it to a thousand at once would delay the commands of matches.
    /// </summary>
    private const int MostAtOnce = 50;

    /// <summary>The maximum number of lines in one answer. Clients ask again for the lines before these.</summary>
    private const int MostRead = 100;

    private static readonly TimeSpan pause = TimeSpan.FromMilliseconds(10);

    private readonly GameServer server;
    private readonly CommonTalk common;

    /// <summary>The queues in which the messages of chat rooms are processed, by the name of the room.</summary>
    private readonly ActionQueues queues = new();

    // limits for each player: for writing lines, and for requesting earlier ones
    private readonly Allowances lines, questions;

    /// <summary>Lists of friends take long to make, so they have a queue of their own.</summary>
    private readonly LatestWishes lists;
    private readonly ActionQueue listQueue = new();

    public Conversations(GameServer server)
    {
        this.server = server;
        common = new(server);
        lines = new(server.clock.GetDate, perSecond: 1, atOnce: 2);
        questions = new(server.clock.GetDate, perSecond: 5, atOnce: 50);
        lists = new(server.clock, perSecond: 1, atOnce: 5);
        calls = new(server);
        server.otherServers.Hear<SaidToAll>((from, said) => queues[common.name].DoBeside(() => Tell(common.listeners, said.person, said.message)));
    }

    public VoiceCalls calls { get; }

    /// <returns>Completes when all earlier lines have been processed.</returns>
    public Task Finish() => Task.WhenAll(queues.Finish(), listQueue.Finish());

    public void Listen(HearingTable table)
    {
        table.Add<ChatMsg>(MessageName.OnMsg, OnLine);
        table.Add<GetHistory>(MessageName.GetHistory, AskForHistory);
        table.Add(MessageName.GetRoomsList, (speaker, _) => lists.Do(speaker.person, () => Do(listQueue, () => TellFriends(speaker))));
        table.Add<ChatMsgVoice>(MessageName.OnVoiceChat, calls.Pass);
    }

    private void OnLine(Speaker speaker, ChatMsg wish)
    {
        if (lines.Take(speaker.person)) Do(queues[wish.room], () => Say(speaker, wish), () => Refuse(speaker, wish, ChatRefusal.NotSaved));
        else Refuse(speaker, wish, ChatRefusal.TooFast);
    }

    private void AskForHistory(Speaker speaker, GetHistory wish)
    {
        if (questions.Take(speaker.person)) Do(queues[wish.room], () => TellHistory(speaker, wish));
    }

    /// <summary>
    /// Runs an action in a queue, so that the client's connection doesn't wait for it. If the action fails because the disk is full or the database
    /// unavailable, <paramref name="refuse"/> is called.
    /// </summary>
    private void Do(ActionQueue queue, Action talk, Action? refuse = null) => queue.DoBeside(() =>
    {
        try
        {
            talk();
        }
        catch (Exception error) when (Background.IsForNow(error))
        {
            server.faults.Write("What people say can't be kept or read", error);
            refuse?.Invoke();
        }
    });

    private void Say(Speaker speaker, ChatMsg wish)
    {
        var conversation = Find(speaker.person, wish.room);
        if (FindObstacle(speaker.person, wish.room, conversation) is { } obstacle) Refuse(speaker, wish, obstacle);
        else if (LineText.Clean(wish.msg ?? "") is { Length: > 0 } text) Say(conversation!, new()
        {
            room = conversation!.name, senderId = speaker.person, mark = wish.mark, msg = text, ts = server.clock.GetDate() / 1000,
            messageType = (byte)(conversation is PrivateTalk ? ChatMessageType.Private : ChatMessageType.Common),
        });
    }

    /// <param name="conversation">Null if the player has no chat room with this name.</param>
    private string? FindObstacle(long speaker, string? name, Conversation? conversation)
    {
        if (server.owner.silenced.Has(speaker, server.people)) return ChatRefusal.Silenced;
        if (conversation != null) return conversation.FindObstacle(speaker);
        return ChatRoomName.IsTeam(name) ? ChatRefusal.NoTeam : ChatRefusal.Closed;
    }

    /// <summary>
    /// Sends a line to the listeners, and back to the sender as a confirmation. A line that the client has repeated only goes back to the sender.
    /// </summary>
    private void Say(Conversation conversation, ChatMsg line)
    {
        if (conversation is PrivateTalk && !calls.Hear(line)) return;
        var isNew = !ChatCommand.IsKept(line.msg!) || conversation.Add(line);
        Sign(line);
        var message = new Message(MessageName.OnMsg, JSON.Serialize(line));
        Tell(isNew ? conversation.listeners.Prepend(line.senderId).Distinct() : [line.senderId], line.senderId, message);
        if (isNew && conversation == common) server.otherServers.Tell(new SaidToAll(line.senderId, message));
    }

    /// <summary>Sends a line to players. Two lines can arrive in the wrong order, but clients sort them by their numbers.</summary>
    private void Tell(IEnumerable<long> listeners, long sender, Message message)
        => TellAll(listeners, sender, message).LogFaults("Not everybody has heard a line");

    private async Task TellAll(IEnumerable<long> listeners, long sender, Message message)
    {
        foreach (var some in listeners.Chunk(MostAtOnce))
        {
            foreach (var listener in some)
                if (!IsMuted(sender, listener)) server.matches.Tell(listener, message);
            if (some.Length == MostAtOnce) await Task.Delay(pause, server.clock);
        }
    }

    private void TellHistory(Speaker speaker, GetHistory wish)
    {
        if (Find(speaker.person, wish.room) is not { } conversation) return;
        if (conversation == common && wish.before == 0) // a late request for earlier lines must not open the chat again
            if (wish.historyCount > 0) common.Open(speaker.person);
            else common.Close(speaker.person);
        var last = ReadHeard(conversation, speaker.person, wish.before > 0 ? wish.before : long.MaxValue)
            .Take(int.Clamp(wish.historyCount, 0, MostRead)).Select(Sign);
        speaker.client.Send(new(MessageName.OnHistory,
            JSON.Serialize(new ChatHistory { room = conversation.name, list = [.. TakeFitting(last).Reverse()] })));
    }

    /// <summary>The lines of a chat room before a given number, the newest first, without those of players whom the reader has muted.</summary>
    private IEnumerable<ChatMsg> ReadHeard(Conversation conversation, long person, long before)
    {
        while (conversation.ReadLast(MostRead, before) is { Length: > 0 } lines)
        {
            foreach (var line in lines)
                if (!IsMuted(line.senderId, person)) yield return line;
            before = lines[^1].number;
        }
    }

    private void TellFriends(Speaker speaker)
    {
        if (!server.presence.IsHere(speaker.person) || server.faces.Find(speaker.person) is not { } face) return;
        long[] friends = [.. face.friends.Keys.Where(face.isFriendOf)];
        var muted = face.muted.Select(person => Describe(speaker.person, person));
        var list = new RoomsList
        {
            muted = [.. TakeFitting(muted, MostBytes / 4)],
            list = ChooseTalks(DescribeAll(friends), DescribeAll(server.FindOthersToTalk(speaker.person).Except(friends))),
        };
        speaker.session.Send(new(MessageName.OnRoomsList, JSON.Serialize(list))); // to all clients, since their requests can replace each other

        RoomsList.Item[] DescribeAll(IEnumerable<long> people)
            => [.. people.Select(other => Describe(speaker.person, other)).OrderByDescending(item => item.last?.ts)];
    }

    /// <summary>
    /// Chooses the private chats that fit into the message to the client. Chats with friends are preferred, but a small part of the space is reserved
    /// for the latest chats with others.
    /// </summary>
    private static RoomsList.Item[] ChooseTalks(RoomsList.Item[] friends, RoomsList.Item[] strangers)
    {
        var newest = TakeFitting(strangers, MostBytes / 8).Count();
        var chosen = TakeFitting([.. strangers[..newest], .. friends, .. strangers[newest..]], MostBytes * 3 / 4).ToHashSet();
        return [.. friends.Concat(strangers).Where(chosen.Contains).OrderByDescending(item => item.last?.ts)];
    }

    /// <summary>The chat room with this name. Null if it doesn't exist, or if the player may not read it.</summary>
    private Conversation? Find(long person, string? name)
    {
        if (name == ChatRoomName.Common) return common;
        if (ChatRoomName.ReadPair(name) is var (one, other))
            return person == one || person == other ? new PrivateTalk(one, other, server) : null;
        if (server.matches.customRooms.FindRoomOf(person) is not { } room) return null;
        if (name == ChatRoomName.OfRoom(room.id)) return new RoomTalk(name, room, person, team: null);
        return RoomTalk.FindTeam(room, person) is { } team && name == ChatRoomName.OfTeam(room.id, team)
            ? new RoomTalk(name, room, person, team) : null;
    }

    private bool IsMuted(long sender, long listener) => sender != listener && server.friendships.IsMuted(sender, by: listener);

    private RoomsList.Item Describe(long person, long other)
    {
        var (face, room) = (server.faces.Find(other), ChatRoomName.OfPair(person, other));
        return new()
        {
            room = room, userId = other, name = face?.name, premiumFlag = face?.premiumUntil > server.clock.GetDate(),
            avatarIndex = face?.avatar ?? 0, avatarBorderIndex = face?.border ?? 0,
            isAdministrator = server.IsAdministrator(other),
            last = server.chat.ReadLast(room, 1).FirstOrDefault(),
        };
    }

    /// <summary>Adds the sender's current name and portrait, which can have changed since the line was written.</summary>
    private ChatMsg Sign(ChatMsg line)
    {
        var face = server.faces.Find(line.senderId);
        (line.sender, line.avatarIndex, line.avatarBorderIndex) = (face?.name, face?.avatar ?? 0, face?.border ?? 0);
        line.premiumFlag = face?.premiumUntil > server.clock.GetDate();
        return line;
    }

    private static IEnumerable<T> TakeFitting<T>(IEnumerable<T> items, int mostBytes = MostBytes)
        => items.TakeWhile(item => (mostBytes -= JSON.Serialize(item).Length + 1) >= 0); // one byte for each character, since it is plain ASCII

    /// <summary>A line in the public chat, which has listeners at all servers.</summary>
    private sealed record SaidToAll(long person, Message message);

    private static void Refuse(Speaker speaker, ChatMsg line, string reason)
        => speaker.client.Send(new(MessageName.OnMsgRefused, JSON.Serialize(new ChatRefusal { mark = line.mark, reason = reason })));
}
