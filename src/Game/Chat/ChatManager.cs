using System.Collections;
using KX.Content;
using Stage.Windows;
using VL2.Database;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>
/// Lets the player talk with others. What comes while they do something else waits here, and what they say while the server is away, too.
/// </summary>
public sealed class ChatManager : BaseManager<ChatManager>
{
    /// <summary>How many lines of a conversation are fetched at once. The server tells as many of them as fit into a message.</summary>
    private const int History = 60;

    /// <summary>
    /// How many conversations are fetched at once. Nobody has so many with something new, and the server answers only so many questions at a time.
    /// </summary>
    private const int MostFetched = 20;

    private readonly Outbox outbox = new(line => server.Send(MessageName.OnMsg, line));
    private HashSet<long> befriended = [];
    private string? open;
    private long userId;

    public ChatManager()
    {
        calls = new(talks, (room, command) => outbox.Write(room, command), () => Changed?.Invoke());
        urgent = new(talks, calls);
        matches = new(() => Changed?.Invoke());
        Changed += urgent.Refresh; // before anybody else hears of it
        server.Hear<ChatMsg>(MessageName.OnMsg, Hear);
        server.Hear<ChatHistory>(MessageName.OnHistory, Hear);
        server.Hear<RoomsList>(MessageName.OnRoomsList, Hear);
        server.Hear<ChatRefusal>(MessageName.OnMsgRefused, Hear);
        server.Hear(MessageName.Connected, Return);
    }

    /// <summary>Raised when something was said, or somebody has come or gone.</summary>
    public event Action? Changed;

    public Conversations talks { get; } = new();

    /// <summary>Calls between friends.</summary>
    public VoiceCalls calls { get; }

    internal UrgentTalk urgent { get; }

    /// <summary>What is known of the matches that lines show.</summary>
    internal ShownMatches matches { get; }

    private static MultiplayerManager server => LineManager.instance.server;

    /// <summary>Notes that the player looks at a conversation: from now on they hear all that is said there.</summary>
    public void Open(string room)
    {
        if (open != room) Close();
        open = room;
        Fetch(room);
    }

    public void Close()
    {
        if (open == ChatRoomName.Common) server.Send(MessageName.GetHistory, new GetHistory { room = open });
        open = null;
    }

    /// <summary>Fetches what was said in a conversation before all that the game has heard of it, if there is more.</summary>
    public void FetchEarlier(string room)
    {
        if (talks.Get(room).lines is [{ message.number: > 0 and var first }, ..]) Fetch(room, first);
    }

    /// <summary>Notes that the player has seen all that was said in a conversation, so that nothing counts it as new any more.</summary>
    public void SetRead(string room)
    {
        if (talks.Get(room).SetRead()) Changed?.Invoke();
    }

    /// <summary>Says something. The line is there at once, whether the server can be reached or not.</summary>
    public void Say(string room, string text)
    {
        if (string.IsNullOrWhiteSpace(text)) return;
        talks.Get(room).Add(outbox.Write(room, text.Trim()));
        Changed?.Invoke();
    }

    /// <summary>Lets a neighbour say something to the player, who can't answer.</summary>
    public void SendBotMessage(BotFriendInfo neighbour, LocalizationKey text)
    {
        NeighbourWords.Say(neighbour, text);
        Changed?.Invoke();
    }

    /// <summary>Lets the player hear somebody or not. The server keeps what muted people say away from the player everywhere.</summary>
    public void SetMuted(long person, bool isMuted) => NetworkManager.Mute(person, isMuted, answer =>
    {
        if (answer.error != null) return;
        if (isMuted)
        {
            calls.Stop(ChatRoomName.OfPair(userId, person)); // they would still hear the player
            talks.Forget(person);
        }
        AskForFriends();
        if (!isMuted && open != null) Fetch(open);
        Changed?.Invoke();
    });

    /// <summary>Asks the server with whom the player can talk.</summary>
    public void AskForFriends() => server.Send(MessageName.GetRoomsList);

    public override void OnCreate()
    {
        FriendsManager.onChanged += FollowFriends;
        CustomGameManager.onRoomChanged += FollowRoom;
    }

    /// <summary>Follows who plays: another player hears nothing of the last one.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        if (userId != SocialUtils.player.serverUserId)
        {
            talks.Clear();
            urgent.Refresh();
            calls.EndAll();
        }
        userId = SocialUtils.player.serverUserId;
        return base.InitializeAfterAuth(callback);
    }

    public override void UpdateTick(float deltaTime)
    {
        if (server.isWelcome) outbox.Update();
        urgent.Update();
        calls.Update();
    }

    /// <summary>Ends all calls, since nobody else would close the microphone.</summary>
    protected override void OnDestroy()
    {
        FriendsManager.onChanged -= FollowFriends;
        CustomGameManager.onRoomChanged -= FollowRoom;
        calls.EndAll();
    }

    internal void Hear(ChatMsg message)
    {
        if (message.room == null || ChatRoomName.IsOfNeighbour(message.room)) return; // no server speaks for a neighbour
        outbox.Remove(message.mark);
        var talk = talks.Get(message.room);
        var isPrivate = ChatRoomName.ReadPair(message.room) != null;
        var isSeen = open == message.room && WindowSystem.Current is ChatScreen;
        if (isPrivate) calls.Hear(talk, message, isSeen); // nobody can call a whole room
        if (ChatCommand.IsKept(message.msg ?? "")) talk.Hear(message);
        if (isPrivate && talk is { companion: null } or { isClosed: true }) AskForFriends(); // a new friend
        OnHeard();
    }

    internal void Hear(ChatHistory history)
    {
        if (history.room == null) return;
        var talk = talks.Get(history.room);
        if (talk.Hear(history.list ?? [])) Fetch(history.room, talk.gap);
        OnHeard();
    }

    internal void Hear(RoomsList list)
    {
        talks.Take(list);
        foreach (var talk in talks.friends.Where(talk => talk.mayMissLines).Take(MostFetched).ToArray()) Fetch(talk.room);
        OnHeard();
    }

    /// <summary>Asks for conversations with new friends, who can talk with each other at once.</summary>
    private void FollowFriends()
    {
        var known = FriendsManager.GetList().Where(person => person.isFriend).Select(person => person.serverUserId).ToHashSet();
        if (known.SetEquals(befriended)) return;
        befriended = known;
        AskForFriends();
    }

    /// <summary>Follows the room for matches, where teams come and go.</summary>
    private void FollowRoom()
    {
        if (CustomGameManager.GetRoom() is { } room) room.onUpdate += () => Changed?.Invoke();
        Changed?.Invoke();
    }

    /// <summary>Fetches what was said while the line was lost.</summary>
    private void Return()
    {
        outbox.BeginAnew();
        calls.EndAll();
        AskForFriends();
        if (open != null) Fetch(open);
    }

    /// <summary>Notes that something has come. If it is too much, the server tells once more what the player still wants to read.</summary>
    private void OnHeard()
    {
        if (talks.isTooMuch)
        {
            talks.Clear();
            Return();
        }
        Changed?.Invoke();
    }

    /// <param name="before">The number of a line, if only those before it are wanted.</param>
    private void Fetch(string room, long before = 0)
    {
        if (ChatRoomName.IsOfNeighbour(room)) return;
        server.Send(MessageName.GetHistory, new GetHistory { room = room, historyCount = History, before = before });
        if (before == 0 && talks.Get(room).gap is > 0 and var gap) Fetch(room, gap); // the line was lost before all had come
    }

    private void Hear(ChatRefusal refusal)
    {
        if (outbox.Refuse(refusal) is { } line) calls.Refuse(line.message);
        Changed?.Invoke();
    }
}
