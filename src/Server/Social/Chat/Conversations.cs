using KX.Engine;
using Server.Battles;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>
/// All that people say to each other. Whatever a game sends is a wish: who speaks, when, and who hears it is decided here. It is done beside the
/// lines on which it comes, so that no order of a match waits for it.
/// </summary>
internal sealed class Conversations : IHearing
{
    /// <summary>How many bytes of a message there are for a list. The rest is for its name and its frame.</summary>
    private const int MostBytes = MessageCodec.LongestMessage - 1000;

    /// <summary>
    /// How many people hear a line at the same moment. It would take a thousand of them long enough to hold up the orders of matches.
    /// </summary>
    private const int MostAtOnce = 50;

    /// <summary>How many lines are read for one question. Whoever wants to know more asks for those before them.</summary>
    private const int MostRead = 100;

    private static readonly TimeSpan pause = TimeSpan.FromMilliseconds(10);

    private readonly GameServer server;
    private readonly CommonTalk common;

    /// <summary>A queue for each conversation, by its name: to keep a line can take a while.</summary>
    private readonly ActionQueues queues = new();

    // nobody says more than a line a second, and one more that has waited on the way
    private readonly Allowances lines, questions;

    /// <summary>Lists of friends take longer to put together than all else here, so nobody's talk waits for them.</summary>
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

    /// <returns>Ends when all that was said before is kept, and those have heard it who are here.</returns>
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
    /// Does something beside the lines of people. The disk can be full, and the database away: then somebody has to wait, and nothing is wrong with
    /// what people do.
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

    /// <param name="conversation">Null if they find none by this name.</param>
    private string? FindObstacle(long speaker, string? name, Conversation? conversation)
    {
        if (server.owner.silenced.Has(speaker, server.people)) return ChatRefusal.Silenced;
        if (conversation != null) return conversation.FindObstacle(speaker);
        return ChatRoomName.IsTeam(name) ? ChatRefusal.NoTeam : ChatRefusal.Closed;
    }

    /// <summary>
    /// Says a line to all who listen. The sender hears it as well: so their game knows that it has come. What comes twice is told only to them.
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

    /// <summary>Tells people a line. Two of them can reach somebody the wrong way round, and their numbers tell the games.</summary>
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
        if (conversation == common && wish.before == 0) // an answer about earlier lines can come after somebody has closed it
            if (wish.historyCount > 0) common.Open(speaker.person);
            else common.Close(speaker.person);
        var last = conversation.ReadLast(int.Clamp(wish.historyCount, 0, MostRead), wish.before > 0 ? wish.before : long.MaxValue)
            .Where(line => !IsMuted(line.senderId, speaker.person)).Select(Sign);
        speaker.client.Send(new(MessageName.OnHistory,
            JSON.Serialize(new ChatHistory { room = conversation.name, list = [.. TakeFitting(last).Reverse()] })));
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
        speaker.session.Send(new(MessageName.OnRoomsList, JSON.Serialize(list))); // another of their games can have asked before

        RoomsList.Item[] DescribeAll(IEnumerable<long> people)
            => [.. people.Select(other => Describe(speaker.person, other)).OrderByDescending(item => item.last?.ts)];
    }

    /// <summary>
    /// Friends stay in the list, however many strangers write to somebody who looks after the server. Only those who have written last have some room
    /// before them: a call for help is seen also by whoever has many friends.
    /// </summary>
    private static RoomsList.Item[] ChooseTalks(RoomsList.Item[] friends, RoomsList.Item[] strangers)
    {
        var newest = TakeFitting(strangers, MostBytes / 8).Count();
        var chosen = TakeFitting([.. strangers[..newest], .. friends, .. strangers[newest..]], MostBytes * 3 / 4).ToHashSet();
        return [.. friends.Concat(strangers).Where(chosen.Contains).OrderByDescending(item => item.last?.ts)];
    }

    /// <summary>A conversation that somebody may hear. Null for all that isn't meant for them, or isn't there.</summary>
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

    /// <summary>Adds the names and faces that people have now: they can have changed since.</summary>
    private ChatMsg Sign(ChatMsg line)
    {
        var face = server.faces.Find(line.senderId);
        (line.sender, line.avatarIndex, line.avatarBorderIndex) = (face?.name, face?.avatar ?? 0, face?.border ?? 0);
        line.premiumFlag = face?.premiumUntil > server.clock.GetDate();
        return line;
    }

    private static IEnumerable<T> TakeFitting<T>(IEnumerable<T> items, int mostBytes = MostBytes)
        => items.TakeWhile(item => (mostBytes -= JSON.Serialize(item).Length + 1) >= 0); // it is plain ASCII

    /// <summary>A line in the common talk, which has listeners at all servers.</summary>
    private sealed record SaidToAll(long person, Message message);

    private static void Refuse(Speaker speaker, ChatMsg line, string reason)
        => speaker.client.Send(new(MessageName.OnMsgRefused, JSON.Serialize(new ChatRefusal { mark = line.mark, reason = reason })));
}
