using KX;
using KX.Engine;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>
/// Calls between friends. The microphone opens only after this player has called, or has said yes. They talk with one friend at a time.
/// </summary>
/// <param name="say">Says a command of <see cref="ChatCommand"/> in a conversation.</param>
/// <param name="onChanged">Called when the player has called somebody, or has given up.</param>
public sealed class VoiceCalls(Conversations talks, Action<string, string> say, Action onChanged)
{
    /// <summary>Seconds for which a call rings.</summary>
    public const float TimeToAnswer = 30;

    /// <summary>Seconds that an answer may need on its way.</summary>
    private const float WayBack = 2;

    /// <summary>The calls by the names of their conversations.</summary>
    private readonly Dictionary<string, SimpleFsm<CallState, CallStep, string>> all = [];
    private double askedAt;

    private enum CallState { Nothing, Asked, Asking, Talking }

    private enum CallStep { Want, FriendAsks, FriendAccepts, AcceptedElsewhere, End }

    /// <summary>What both say while they talk.</summary>
    public VoiceChat voice { get; } = new();

    /// <summary>The conversation with the friend with whom the player talks, or has asked to; null if there is nobody.</summary>
    public string? room { get; private set; }

    /// <summary>Whether both have wanted the call.</summary>
    public bool isTalking => Is(room, CallState.Talking);

    /// <summary>Whether nobody has answered the player's call, and nobody will.</summary>
    private bool waitsInVain => Is(room, CallState.Asking) && Frame.RealTime > askedAt + TimeToAnswer + WayBack;

    /// <summary>Whether the friend in a conversation asks for a call.</summary>
    public bool IsRequested(string room) => Is(room, CallState.Asked);

    /// <summary>Asks a friend to talk, or says yes to them. Whoever is away wouldn't hear it ring, and the player is told so.</summary>
    public void Call(string room)
    {
        var talk = talks.Get(room);
        var isAway = talk.companion is { } friend && FriendsManager.Find(friend.userId) is { state: OnlineState.Offline };
        if (isAway && !IsRequested(room)) CallNews.Tell(talk, "Notifications|Away");
        else Start(room);
        onChanged();
    }

    /// <summary>Asks or says yes, also if the friend is away. That ends what the player talks with somebody else.</summary>
    public void Start(string room)
    {
        if (this.room != null && this.room != room) Stop(this.room);
        Get(room).SetTrigger(CallStep.Want, room);
    }

    /// <summary>Says no to a call, or ends it.</summary>
    public void Stop(string room)
    {
        if (Is(room, CallState.Nothing)) return;
        say(room, ChatCommand.VoiceStop);
        End(room);
    }

    /// <summary>Follows what both say about a call. An answer to what this player hasn't asked opens nothing.</summary>
    /// <param name="isOpen">Whether the player looks at the conversation, which shows by itself who calls.</param>
    internal void Hear(Conversation talk, ChatMsg message, bool isOpen)
    {
        var isOwn = message.senderId == SocialUtils.player.serverUserId; // perhaps in another copy of the game
        if (message.msg == ChatCommand.VoiceStart && !isOwn)
        {
            Get(talk.room).SetTrigger(CallStep.FriendAsks, talk.room);
            if (IsRequested(talk.room)) CallNews.Ring(message, isOpen);
        }
        else if (message.msg == ChatCommand.VoiceAccept)
        {
            Get(talk.room).SetTrigger(isOwn ? CallStep.AcceptedElsewhere : CallStep.FriendAccepts, talk.room);
            CallNews.StopRinging(talk.room);
        }
        else if (message.msg == ChatCommand.VoiceStop)
        {
            var isRefused = !isOwn && room == talk.room && !isTalking;
            End(talk.room);
            if (isRefused) CallNews.Tell(talk, "Voice|Declined");
            CallNews.StopRinging(talk.room);
        }
    }

    /// <summary>Ends a call that the server doesn't let the player make, or to which nobody listens any more.</summary>
    internal void Refuse(ChatMsg command)
    {
        if (command.msg is ChatCommand.VoiceStart or ChatCommand.VoiceAccept) End(command.room!);
    }

    /// <summary>Lets the player speak, and ends a call that nobody has answered.</summary>
    internal void Update()
    {
        voice.Update();
        if (!waitsInVain) return;
        var talk = talks.Get(room!);
        Stop(talk.room);
        CallNews.Tell(talk, "Notifications|Unanswered");
        onChanged();
    }

    /// <summary>Ends all calls when the line is lost, or another player has come.</summary>
    internal void EndAll()
    {
        foreach (var room in all.Keys.ToArray()) End(room);
        all.Clear();
    }

    private void End(string room) => Get(room).SetTrigger(CallStep.End, room);

    private bool Is(string? room, CallState state)
        => (room != null && all.TryGetValue(room, out var call) ? call.currentState : CallState.Nothing) == state;

    private SimpleFsm<CallState, CallStep, string> Get(string room)
    {
        if (all.TryGetValue(room, out var call)) return call;
        return all[room] = new SimpleFsm<CallState, CallStep, string>(CallState.Nothing)
            .AddTransition(CallState.Nothing, CallState.Asked, CallStep.FriendAsks)
            .AddTransition(CallState.Nothing, CallState.Asking, CallStep.Want, Ask)
            .AddTransition(CallState.Asked, CallState.Talking, CallStep.Want, Accept)
            .AddTransition(CallState.Asked, CallState.Nothing, CallStep.AcceptedElsewhere)
            .AddTransition(CallState.Asking, CallState.Talking, CallStep.FriendAccepts)
            .AddTransition(CallState.Asking, CallState.Talking, CallStep.FriendAsks, Accept) // both at the same time
            .AddTransition(CallState.Asked, CallState.Nothing, CallStep.End)
            .AddTransition(CallState.Asking, CallState.Nothing, CallStep.End, _ => this.room = null)
            .AddTransition(CallState.Talking, CallState.Nothing, CallStep.End, _ => this.room = null)
            .SetStateEnterHandler(CallState.Talking, Open)
            .SetStateExitHandler(CallState.Talking, _ => voice.Close());

        void Ask(string room)
        {
            (this.room, askedAt) = (room, Frame.RealTime);
            say(room, ChatCommand.VoiceStart);
        }

        void Accept(string room) => say(room, ChatCommand.VoiceAccept);
    }

    private void Open(string room)
    {
        this.room = room;
        voice.Open(room);
    }
}
