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

/// <summary>Manages the player's chats and calls.</summary>
public sealed class ChatManager : BaseManager<ChatManager>
{
    /// <summary>The number of messages requested at once. The server sends as many of them as fit into one packet.</summary>
    private const int History = 60;

    /// <summary>The maximum number of chats that are loaded at once, because the server limits the rate of requests.</summary>
    private const int MaxFetched = 20;

    private readonly Outbox outbox = new(message => server.Send(MessageName.OnMsg, message));
    private HashSet<long> knownFriends = [];
    private string? open;
    private long userId;

    public ChatManager()
    {
        calls = new(talks, (room, command) => outbox.Write(room, command), () => Changed?.Invoke());
        urgent = new(talks, calls);
        matches = new(() => Changed?.Invoke());
        Changed += urgent.Refresh; // added first, so that later listeners see its result
        server.Subscribe<ChatMsg>(MessageName.OnMsg, Handle);
        server.Subscribe<ChatHistory>(MessageName.OnHistory, Handle);
        server.Subscribe<RoomsList>(MessageName.OnRoomsList, Handle);
        server.Subscribe<ChatRefusal>(MessageName.OnMsgRefused, Handle);
        server.Subscribe(MessageName.Connected, Return);
    }

    /// <summary>Raised when anything about the chats has changed, such as a new message, the list of friends or a call.</summary>
    public event Action? Changed;

    public Conversations talks { get; } = new();

    /// <summary>Calls between friends.</summary>
    public VoiceCalls calls { get; }

    internal UrgentConversation urgent { get; }

    /// <summary>Data about the matches that are linked in messages.</summary>
    internal LinkedMatches matches { get; }

    private static MultiplayerManager server => MatchConnectionManager.instance.server;

    /// <summary>Opens a chat, and loads its latest messages. New messages in the public chat arrive only while it is open.</summary>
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

    /// <summary>Loads messages before the first known one.</summary>
    public void FetchEarlier(string room)
    {
        if (talks.Get(room).lines is [{ message.number: > 0 and var first }, ..]) Fetch(room, first);
    }

    /// <summary>Marks all messages of a chat as read.</summary>
    public void SetRead(string room)
    {
        if (talks.Get(room).SetRead()) Changed?.Invoke();
    }

    /// <summary>Sends a message. It appears immediately, even if the server can't be reached.</summary>
    public void Send(string room, string text)
    {
        if (string.IsNullOrWhiteSpace(text)) return;
        talks.Get(room).Add(outbox.Write(room, text.Trim()));
        Changed?.Invoke();
    }

    /// <summary>Adds a message from a neighbour, whom the player can't answer.</summary>
    public void SendBotMessage(BotFriendInfo botFriend, LocalizationKey text)
    {
        BotFriendMessages.Send(botFriend, text);
        Changed?.Invoke();
    }

    /// <summary>Mutes or unmutes someone. The server withholds the messages of muted people everywhere.</summary>
    public void SetMuted(long person, bool isMuted) => NetworkManager.Mute(person, isMuted, response =>
    {
        if (response.error != null) return;
        if (isMuted)
        {
            calls.Stop(ChatRoomName.OfPair(userId, person)); // otherwise the muted person would still hear the player
            talks.Forget(person);
        }
        RequestFriends();
        if (!isMuted && open != null) Fetch(open);
        Changed?.Invoke();
    });

    /// <summary>Requests the list of people to whom the player can talk.</summary>
    public void RequestFriends() => server.Send(MessageName.GetRoomsList);

    public override void OnCreate()
    {
        FriendsManager.onChanged += FollowFriends;
        CustomGameManager.onRoomChanged += FollowRoom;
    }

    /// <summary>Resets the chats when another player has signed in.</summary>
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
        if (server.isAccepted) outbox.Update();
        urgent.Update();
        calls.Update();
    }

    /// <summary>Ends all calls, so that the microphone doesn't stay on.</summary>
    protected override void OnDestroy()
    {
        FriendsManager.onChanged -= FollowFriends;
        CustomGameManager.onRoomChanged -= FollowRoom;
        calls.EndAll();
    }

    internal void Handle(ChatMsg message)
    {
        if (message.room == null || ChatRoomName.IsOfNeighbour(message.room)) return; // invalid, since neighbours exist only in the client
        var isEcho = outbox.Remove(message.mark);
        var conversation = talks.Get(message.room);
        var isPrivate = ChatRoomName.ReadPair(message.room) != null;
        var isSeen = open == message.room && WindowSystem.Current is ChatScreen;
        if (isPrivate) calls.Handle(conversation, message, isSeen, isEcho); // only private chats can have calls
        if (ChatCommand.IsKept(message.msg ?? "")) conversation.Receive(message);
        if (isPrivate && conversation is { companion: null } or { isClosed: true }) RequestFriends(); // the list of friends is out of date
        OnChanged();
    }

    internal void Handle(ChatHistory history)
    {
        if (history.room == null) return;
        var conversation = talks.Get(history.room);
        if (conversation.Receive(history.list ?? [])) Fetch(history.room, conversation.gap);
        OnChanged();
    }

    internal void Handle(RoomsList list)
    {
        talks.Take(list);
        foreach (var conversation in talks.friends.Where(other => other.mayMissMessages).Take(MaxFetched).ToArray()) Fetch(conversation.room);
        OnChanged();
    }

    /// <summary>Requests the list of chats again if the player's friends have changed.</summary>
    private void FollowFriends()
    {
        var known = FriendsManager.GetList().Where(person => person.isFriend).Select(person => person.serverUserId).ToHashSet();
        if (known.SetEquals(knownFriends)) return;
        knownFriends = known;
        RequestFriends();
    }

    /// <summary>
    /// Called when the player has entered or left a custom match. Its chats depend on the teams, so later changes also raise <see cref="Changed"/>.
    /// </summary>
    private void FollowRoom()
    {
        if (CustomGameManager.GetRoom() is { } room) room.onUpdate += () => Changed?.Invoke();
        Changed?.Invoke();
    }

    /// <summary>Resends waiting messages, ends all calls, and loads new messages.</summary>
    private void Return()
    {
        outbox.ResendAll();
        calls.EndAll();
        Load();
    }

    /// <summary>Loads the open chat and unread messages.</summary>
    private void Load()
    {
        RequestFriends();
        if (open != null) Fetch(open);
    }

    /// <summary>
    /// Raises <see cref="Changed"/>. If there are too many messages in memory, drops all of them first, and requests the current ones again.
    /// </summary>
    private void OnChanged()
    {
        if (talks.isOverLimit)
        {
            talks.Clear();
            Load();
        }
        Changed?.Invoke();
    }

    /// <param name="before">The number of a message, to load only messages before it; 0 to load the newest ones.</param>
    private void Fetch(string room, long before = 0)
    {
        if (ChatRoomName.IsOfNeighbour(room)) return;
        server.Send(MessageName.GetHistory, new GetHistory { room = room, historyCount = History, before = before });
        if (before == 0 && talks.Get(room).gap is > 0 and var gap) Fetch(room, gap); // some earlier messages are still missing
    }

    private void Handle(ChatRefusal refusal)
    {
        if (outbox.Reject(refusal) is { } entry) calls.HandleRejection(entry.message);
        Changed?.Invoke();
    }
}
