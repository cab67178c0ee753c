using System.Collections;
using System.Globalization;
using KX.Content;
using KX.Engine;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Map;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>
/// All conversations of the player. What comes while they do something else waits here, and what they say while the server is away, too.
/// </summary>
public sealed class ChatManager : BaseManager<ChatManager>
{
    /// <summary>The lines that are kept of a conversation, more than anybody reads. The server tells what fits into a message.</summary>
    private const int History = 60;

    /// <summary>
    /// How many conversations are fetched at once. Nobody has so many with something new, and the server answers only so many questions at a time.
    /// </summary>
    private const int MostFetched = 20;

    /// <summary>The most lines in all conversations, each of which counts as one more. Only a server that means harm says so much.</summary>
    private const int MostLines = 10_000;

    private readonly Dictionary<string, Conversation> all = [];
    private readonly Outbox outbox = new(line => server.Send(MessageName.OnMsg, line));
    private readonly CallNews calls;
    private HashSet<long> befriended = [];
    private string? open;

    /// <summary>The conversation with a friend who has said something new, as of the last change.</summary>
    private Conversation? news;
    private long userId, lastMark;

    public ChatManager()
    {
        voice = new((room, command) => outbox.Add(Write(room, command)), frame => server.Send(MessageName.OnVoiceChat, frame));
        calls = new(voice);
        matches = new(() => Changed?.Invoke());
        Changed += () => news = friends.FirstOrDefault(talk => talk.unreadCount > 0);
        server.Hear<ChatMsg>(MessageName.OnMsg, Hear);
        server.Hear<ChatHistory>(MessageName.OnHistory, Hear);
        server.Hear<RoomsList>(MessageName.OnRoomsList, Hear);
        server.Hear<ChatRefusal>(MessageName.OnMsgRefused, Hear);
        server.Hear<ChatMsgVoice>(MessageName.OnVoiceChat, voice.Hear);
        server.Hear(MessageName.Connected, Return);
    }

    /// <summary>Raised when something was said, or somebody has come or gone.</summary>
    public event Action? Changed;

    /// <summary>Conversations with friends whom the player wants to hear. Where somebody has spoken last comes first.</summary>
    public IEnumerable<Conversation> friends
        => all.Values.Where(talk => !talk.isClosed && IsHeard(talk)).OrderByDescending(talk => talk.newest?.ts);

    /// <summary>Conversations with those who are in the same room for matches. Members of a team there can also talk among themselves.</summary>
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

    /// <summary>
    /// All conversations but that of everybody: those in the player's room, and then those with one friend or neighbour each. What former friends
    /// have said can be read until the game ends.
    /// </summary>
    public IEnumerable<Conversation> own => here.Concat(friends.Concat(NeighbourWords.ReadAll())
        .Concat(all.Values.Where(talk => talk is { isClosed: true, last: not null } && IsHeard(talk))).OrderByDescending(talk => talk.newest?.ts));

    /// <summary>Whether there is anybody to whom the player can say something.</summary>
    public bool hasCompany => friends.Any() || here.Any();

    /// <summary>The people whom the player doesn't want to hear.</summary>
    public RoomsList.Item[] muted { get; private set; } = [];

    /// <summary>
    /// How much others have said to the player since they have last looked. What was said in rooms that the player has left can't be read any more.
    /// </summary>
    public int unreadCount => own.Sum(talk => talk.unreadCount);

    /// <summary>Calls between friends.</summary>
    public VoiceChat voice { get; }

    /// <summary>
    /// The conversation to which the player should find from every page: that of a call, or one in which a friend has said something new. Null if
    /// there is none, or they don't want to know.
    /// </summary>
    internal Conversation? urgent => voice.room is { } room ? Get(room)
        : !UsersManager.instance.settings.chatMute && news is { isClosed: false, unreadCount: > 0 } ? news : null;

    /// <summary>What is known of the matches that lines show.</summary>
    internal ShownMatches matches { get; }

    private static MultiplayerManager server => LineManager.instance.server;

    public bool IsMuted(long person) => Array.Exists(muted, silent => silent.userId == person);

    public Conversation Get(string room)
    {
        if (ChatRoomName.IsOfNeighbour(room)) return NeighbourWords.Read(room);
        if (!all.TryGetValue(room, out var talk)) all.Add(room, talk = new(room));
        return talk;
    }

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

    /// <summary>Notes that the player has seen all that was said in a conversation, so that nothing counts it as new any more.</summary>
    public void SetRead(string room)
    {
        if (Get(room).SetRead()) Changed?.Invoke();
    }

    /// <summary>Says something. The line is there at once, whether the server can be reached or not.</summary>
    public void Say(string room, string text)
    {
        if (string.IsNullOrWhiteSpace(text)) return;
        var line = Write(room, text.Trim());
        Get(room).Add(line);
        outbox.Add(line);
        Changed?.Invoke();
    }

    /// <summary>Lets a neighbour say something to the player, who can't answer.</summary>
    public void SendBotMessage(BotFriendInfo neighbour, LocalizationKey text)
    {
        NeighbourWords.Say(neighbour, text);
        Changed?.Invoke();
    }

    /// <summary>Asks a friend to talk, or says yes to them.</summary>
    public void Call(string room)
    {
        calls.Begin(Get(room));
        Changed?.Invoke();
    }

    /// <summary>Lets the player hear somebody or not. The server keeps what muted people say away from the player everywhere.</summary>
    public void SetMuted(long person, bool isMuted) => NetworkManager.Mute(person, isMuted, answer =>
    {
        if (answer.error != null) return;
        if (isMuted)
        {
            voice.Stop(ChatRoomName.OfPair(userId, person)); // they would still hear the player
            foreach (var talk in all.Values) talk.Forget(person);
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
            all.Clear();
            news = null;
            voice.EndAll();
        }
        userId = SocialUtils.player.serverUserId;
        return base.InitializeAfterAuth(callback);
    }

    public override void UpdateTick(float deltaTime)
    {
        if (server.isWelcome) outbox.Update();
        voice.Update();
        if (urgent != null && !WindowSystem.IsOpen<FriendFaceScreen>()) WindowSystem.Show<FriendFaceScreen>();
        if (!voice.waitsInVain) return;
        calls.GiveUp(Get(voice.room!));
        Changed?.Invoke();
    }

    /// <summary>Ends all calls, since nobody else would close the microphone.</summary>
    protected override void OnDestroy()
    {
        FriendsManager.onChanged -= FollowFriends;
        CustomGameManager.onRoomChanged -= FollowRoom;
        voice.EndAll();
    }

    internal void Hear(ChatMsg message)
    {
        if (message.room == null || ChatRoomName.IsOfNeighbour(message.room)) return; // no server speaks for a neighbour
        outbox.Remove(message.mark);
        var talk = Get(message.room);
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
        foreach (var message in history.list ?? []) Get(history.room).Hear(message);
        OnHeard();
    }

    internal void Hear(RoomsList list)
    {
        muted = list.muted ?? [];
        foreach (var talk in all.Values) talk.isClosed = talk.companion is { } other && HasParted(other.userId);
        foreach (var friend in list.list ?? [])
            if (friend.room is { } room) (Get(room).companion, Get(room).isClosed) = (friend, false);
        foreach (var talk in friends.Where(talk => talk.mayMissLines).Take(MostFetched).ToArray()) Fetch(talk.room);
        OnHeard();
    }

    /// <summary>
    /// Whether somebody isn't the player's friend any more. The server's list alone doesn't tell: it leaves out old conversations of those who have
    /// very many.
    /// </summary>
    private static bool HasParted(long person)
        => FriendsManager.Find(person) is not { isFriend: true } && !SocialUtils.player.sharedData.isAdministrator;

    /// <summary>Whether it is a conversation with one other, whom the player wants to hear.</summary>
    private bool IsHeard(Conversation talk) => talk.companion is { } other && !IsMuted(other.userId);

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
        voice.EndAll();
        AskForFriends();
        if (open != null) Fetch(open);
    }

    /// <summary>Notes that something has come. If it is too much, the server tells once more what the player still wants to read.</summary>
    private void OnHeard()
    {
        if (all.Values.Sum(talk => 1 + talk.lines.Count) > MostLines)
        {
            all.Clear();
            Return();
        }
        Changed?.Invoke();
    }

    private ChatLine Write(string room, string text)
    {
        var player = SocialUtils.player;
        lastMark = long.Max(lastMark + 1, WallClock.UtcNow.Ticks); // the server remembers those of earlier starts
        return new(new()
        {
            room = room, msg = text, mark = lastMark, ts = WallClock.UtcNow.ToUnixTimeSeconds(),
            senderId = player.serverUserId, sender = player.userName, avatarIndex = player.avatarIndex, avatarBorderIndex = player.avatarBorderIndex,
        });
    }

    private static void Fetch(string room)
    {
        if (!ChatRoomName.IsOfNeighbour(room)) server.Send(MessageName.GetHistory, new GetHistory { room = room, historyCount = History });
    }

    private void Hear(ChatRefusal refusal)
    {
        if (outbox.Refuse(refusal) is { } line) voice.Refuse(line.message);
        Changed?.Invoke();
    }
}
