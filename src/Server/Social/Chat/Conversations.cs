using KX.Engine;
using Server.Battles;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>
/// Receives the lines of the chat, and sends them to the players who may read them. This happens in separate queues, so that commands of matches
/// don't wait for it.
/// </summary>
internal sealed class Conversations : IMessageHandler
{
    /// <summary>The maximum size of a list in a message, in bytes. The rest of the message needs less than 1000.</summary>
    private const int MaxBytes = MessageCodec.LongestMessage - 1000;

    /// <summary>
    /// How many players a line is sent to before a short pause. Sending it to a thousand at once would delay the commands of matches.
    /// </summary>
    private const int BatchSize = 50;

    /// <summary>The maximum number of lines in one answer. Clients ask again for the lines before these.</summary>
    private const int MaxRead = 100;

    private static readonly TimeSpan pause = TimeSpan.FromMilliseconds(10);

    private readonly GameServer server;
    private readonly PublicConversation common;

    /// <summary>The queues in which the messages of chat rooms are processed, by the name of the room.</summary>
    private readonly ActionQueues queues = new();

    // limits for each player: for writing lines, and for requesting earlier ones
    private readonly PlayerRateLimits lines, questions;

    /// <summary>Lists of friends take long to make, so they have a queue of their own.</summary>
    private readonly RequestDebouncer lists;
    private readonly ActionQueue listQueue = new();

    public Conversations(GameServer server)
    {
        this.server = server;
        common = new(server);
        lines = new(server.clock.GetUnixTime, perSecond: 1, atOnce: 2);
        questions = new(server.clock.GetUnixTime, perSecond: 5, atOnce: 50);
        lists = new(server.clock, perSecond: 1, atOnce: 5);
        calls = new(server);
        server.otherServers.Subscribe<SaidToAll>((from, said)
            => queues[common.name].DoInBackground(() => StartSending(common.listeners, said.person, said.message)));
    }

    public VoiceCalls calls { get; }

    /// <returns>Completes when all earlier lines have been processed.</returns>
    public Task Finish() => Task.WhenAll(queues.Finish(), listQueue.Finish());

    public void Listen(MessageHandlerTable table)
    {
        table.Add<ChatMsg>(MessageName.OnMsg, OnChatLine);
        table.Add<GetHistory>(MessageName.GetHistory, OnHistoryRequest);
        table.Add(MessageName.GetRoomsList, (sender, _) => lists.Do(sender.person, () => Do(listQueue, () => SendPrivateChats(sender))));
        table.Add<ChatMsgVoice>(MessageName.OnVoiceChat, calls.Pass);
    }

    private void OnChatLine(Sender sender, ChatMsg request)
    {
        if (lines.Take(sender.person)) Do(queues[request.room], () => Say(sender, request), () => Refuse(sender, request, ChatRefusal.NotSaved));
        else Refuse(sender, request, ChatRefusal.TooFast);
    }

    private void OnHistoryRequest(Sender sender, GetHistory request)
    {
        if (questions.Take(sender.person)) Do(queues[request.room], () => SendHistory(sender, request));
    }

    /// <summary>
    /// Runs an action in a queue, so that the client's connection doesn't wait for it. If the action fails because the disk is full or the database
    /// unavailable, <paramref name="refuse"/> is called.
    /// </summary>
    private void Do(ActionQueue queue, Action action, Action? refuse = null) => queue.DoInBackground(() =>
    {
        try
        {
            action();
        }
        catch (Exception error) when (Background.IsTransient(error))
        {
            server.errorLog.Write("Chat messages can't be saved or read", error);
            refuse?.Invoke();
        }
    });

    private void Say(Sender sender, ChatMsg request)
    {
        var conversation = Find(sender.person, request.room);
        if (FindObstacle(sender.person, request.room, conversation) is { } obstacle) Refuse(sender, request, obstacle);
        else if (ChatSanitizer.Clean(request.msg ?? "") is { Length: > 0 } text) Say(conversation!, new()
        {
            room = conversation!.name, senderId = sender.person, mark = request.mark, msg = text, ts = server.clock.GetUnixTime() / 1000,
            messageType = (byte)(conversation is PrivateConversation ? ChatMessageType.Private : ChatMessageType.Common),
        });
    }

    /// <param name="conversation">Null if the player has no chat room with this name.</param>
    private string? FindObstacle(long sender, string? name, Conversation? conversation)
    {
        if (server.owner.silenced.Has(sender, server.players)) return ChatRefusal.Silenced;
        if (conversation != null) return conversation.FindObstacle(sender);
        return ChatRoomName.IsTeam(name) ? ChatRefusal.NoTeam : ChatRefusal.Closed;
    }

    /// <summary>
    /// Sends a line to the listeners, and back to the sender as a confirmation. A line that the client has repeated only goes back to the sender.
    /// </summary>
    private void Say(Conversation conversation, ChatMsg line)
    {
        if (conversation is PrivateConversation && !calls.Handle(line)) return;
        var isNew = !ChatCommand.IsKept(line.msg!) || conversation.Add(line);
        Sign(line);
        var message = new Message(MessageName.OnMsg, JSON.Serialize(line));
        StartSending(isNew ? conversation.listeners.Prepend(line.senderId).Distinct() : [line.senderId], line.senderId, message);
        if (isNew && conversation == common) server.otherServers.Send(new SaidToAll(line.senderId, message));
    }

    /// <summary>Sends a line to players. Two lines can arrive in the wrong order, but clients sort them by their numbers.</summary>
    private void StartSending(IEnumerable<long> listeners, long sender, Message message)
        => SendToAll(listeners, sender, message).LogErrors("Some players didn't receive a chat message");

    private async Task SendToAll(IEnumerable<long> listeners, long sender, Message message)
    {
        foreach (var some in listeners.Chunk(BatchSize))
        {
            foreach (var listener in some)
                if (!IsMuted(sender, listener)) server.matches.Send(listener, message);
            if (some.Length == BatchSize) await Task.Delay(pause, server.clock);
        }
    }

    private void SendHistory(Sender sender, GetHistory request)
    {
        if (Find(sender.person, request.room) is not { } conversation) return;
        if (conversation == common && request.before == 0) // a late request for earlier lines must not open the chat again
            if (request.historyCount > 0) common.Open(sender.person);
            else common.Close(sender.person);
        var last = ReadVisible(conversation, sender.person, request.before > 0 ? request.before : long.MaxValue)
            .Take(int.Clamp(request.historyCount, 0, MaxRead)).Select(Sign);
        sender.client.Send(new(MessageName.OnHistory,
            JSON.Serialize(new ChatHistory { room = conversation.name, list = [.. TakeFitting(last).Reverse()] })));
    }

    /// <summary>The lines of a chat room before a given number, the newest first, without those of players whom the reader has muted.</summary>
    private IEnumerable<ChatMsg> ReadVisible(Conversation conversation, long person, long before)
    {
        while (conversation.ReadLast(MaxRead, before) is { Length: > 0 } lines)
        {
            foreach (var line in lines)
                if (!IsMuted(line.senderId, person)) yield return line;
            before = lines[^1].number;
        }
    }

    private void SendPrivateChats(Sender sender)
    {
        if (!server.presence.IsConnectedHere(sender.person) || server.playerSummaries.Find(sender.person) is not { } summary) return;
        long[] friends = [.. summary.friends.Keys.Where(summary.IsFriendOf)];
        var muted = summary.muted.Select(person => Describe(sender.person, person));
        var list = new RoomsList
        {
            muted = [.. TakeFitting(muted, MaxBytes / 4)],
            list = ChooseChats(DescribeAll(friends), DescribeAll(server.FindOthersToTalk(sender.person).Except(friends))),
        };
        sender.session.Send(new(MessageName.OnRoomsList, JSON.Serialize(list))); // to all clients, since their requests can replace each other

        RoomsList.Item[] DescribeAll(IEnumerable<long> people)
            => [.. people.Select(other => Describe(sender.person, other)).OrderByDescending(item => item.last?.ts)];
    }

    /// <summary>
    /// Chooses the private chats that fit into the message to the client. Chats with friends are preferred, but a small part of the space is reserved
    /// for the latest chats with others.
    /// </summary>
    private static RoomsList.Item[] ChooseChats(RoomsList.Item[] friends, RoomsList.Item[] strangers)
    {
        var newest = TakeFitting(strangers, MaxBytes / 8).Count();
        var chosen = TakeFitting([.. strangers[..newest], .. friends, .. strangers[newest..]], MaxBytes * 3 / 4).ToHashSet();
        return [.. friends.Concat(strangers).Where(chosen.Contains).OrderByDescending(item => item.last?.ts)];
    }

    /// <summary>The chat room with this name. Null if it doesn't exist, or if the player may not read it.</summary>
    private Conversation? Find(long person, string? name)
    {
        if (name == ChatRoomName.Common) return common;
        if (ChatRoomName.ReadPair(name) is var (one, other))
            return person == one || person == other ? new PrivateConversation(one, other, server) : null;
        if (server.matches.customRooms.FindRoomOf(person) is not { } room) return null;
        if (name == ChatRoomName.OfRoom(room.id)) return new RoomConversation(name, room, person, team: null);
        return RoomConversation.FindTeam(room, person) is { } team && name == ChatRoomName.OfTeam(room.id, team)
            ? new RoomConversation(name, room, person, team) : null;
    }

    private bool IsMuted(long sender, long listener) => sender != listener && server.friendships.IsMuted(sender, by: listener);

    private RoomsList.Item Describe(long person, long other)
    {
        var (summary, room) = (server.playerSummaries.Find(other), ChatRoomName.OfPair(person, other));
        return new()
        {
            room = room, userId = other, name = summary?.name, premiumFlag = summary?.premiumUntil > server.clock.GetUnixTime(),
            avatarIndex = summary?.avatar ?? 0, avatarBorderIndex = summary?.border ?? 0,
            isAdministrator = server.IsAdministrator(other),
            last = server.chat.ReadLast(room, 1).FirstOrDefault(),
        };
    }

    /// <summary>Adds the sender's current name and portrait, which can have changed since the line was written.</summary>
    private ChatMsg Sign(ChatMsg line)
    {
        var summary = server.playerSummaries.Find(line.senderId);
        (line.sender, line.avatarIndex, line.avatarBorderIndex) = (summary?.name, summary?.avatar ?? 0, summary?.border ?? 0);
        line.premiumFlag = summary?.premiumUntil > server.clock.GetUnixTime();
        return line;
    }

    private static IEnumerable<T> TakeFitting<T>(IEnumerable<T> items, int maxBytes = MaxBytes)
        => items.TakeWhile(item => (maxBytes -= JSON.Serialize(item).Length + 1) >= 0); // one byte for each character, since it is plain ASCII

    /// <summary>A line in the public chat, which has listeners at all servers.</summary>
    private sealed record SaidToAll(long person, Message message);

    private static void Refuse(Sender sender, ChatMsg line, string reason)
        => sender.client.Send(new(MessageName.OnMsgRefused, JSON.Serialize(new ChatRefusal { mark = line.mark, reason = reason })));
}
