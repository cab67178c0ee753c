using KX;
using KX.Engine;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>
/// Calls between friends. The player can take part in only one at a time. The microphone is opened only after both people have agreed to the call.
/// </summary>
/// <param name="say">Sends a command of <see cref="ChatCommand"/> in a chat.</param>
/// <param name="onChanged">Called after <see cref="Call"/>, and when a call has timed out.</param>
public sealed class VoiceCalls(Conversations conversations, Action<string, string> say, Action onChanged)
{
    /// <summary>Seconds for which a call rings.</summary>
    public const float RingTime = 30;

    /// <summary>Additional seconds for the answer to arrive.</summary>
    private const float AnswerDelay = 2;

    /// <summary>The state of each call, by the name of its chat.</summary>
    private readonly Dictionary<string, SimpleFsm<CallState, CallStep, string>> all = [];
    private double callStart;

    private enum CallState { Nothing, Asked, Asking, Talking }

    private enum CallStep { PlayerCalls, FriendAsks, FriendAccepts, AcceptedElsewhere, End }

    /// <summary>The audio of the call.</summary>
    public VoiceChat voice { get; } = new();

    /// <summary>The chat of the current or outgoing call; null if there is none.</summary>
    public string? room { get; private set; }

    /// <summary>Whether both have accepted the call.</summary>
    public bool isTalking => Is(room, CallState.Talking);

    /// <summary>Whether the player's call has timed out without an answer.</summary>
    private bool hasTimedOut => Is(room, CallState.Asking) && Frame.RealTime > callStart + RingTime + AnswerDelay;

    /// <summary>Whether the friend in this chat is calling.</summary>
    public bool IsRequested(string room) => Is(room, CallState.Asked);

    /// <summary>Accepts a friend's call, or calls the friend. If the friend is offline, tells the player so instead of calling.</summary>
    public void Call(string room)
    {
        var conversation = conversations.Get(room);
        var isAway = conversation.companion is { } friend && FriendsManager.Find(friend.userId) is { state: OnlineState.Offline };
        if (isAway && !IsRequested(room)) CallNotifier.Notify(conversation, "Notifications|Away");
        else Start(room);
        onChanged();
    }

    /// <summary>Starts or accepts a call, even if the friend is offline. If the player is in a call with someone else, ends that one first.</summary>
    public void Start(string room)
    {
        if (this.room != null && this.room != room) Stop(this.room);
        Get(room).SetTrigger(CallStep.PlayerCalls, room);
    }

    /// <summary>Declines or ends a call.</summary>
    public void Stop(string room)
    {
        if (Is(room, CallState.Nothing)) return;
        say(room, ChatCommand.VoiceStop);
        End(room);
    }

    /// <summary>Processes a message of a private chat if it is a command for a call.</summary>
    /// <param name="isOpen">Whether the player sees the chat, so that a friend's call needs no notification.</param>
    /// <param name="isEcho">Whether the server only confirms a message from this instance of the game.</param>
    internal void Handle(Conversation conversation, ChatMsg message, bool isOpen, bool isEcho)
    {
        var isOwn = message.senderId == SocialUtils.player.serverUserId; // possibly from another instance of the game
        if (message.msg == ChatCommand.VoiceStart && !isOwn)
        {
            Get(conversation.room).SetTrigger(CallStep.FriendAsks, conversation.room);
            if (IsRequested(conversation.room)) CallNotifier.Ring(message, isOpen);
        }
        else if (message.msg == ChatCommand.VoiceAccept)
        {
            Get(conversation.room).SetTrigger(isOwn ? CallStep.AcceptedElsewhere : CallStep.FriendAccepts, conversation.room);
            CallNotifier.StopRinging(conversation.room);
        }
        else if (message.msg == ChatCommand.VoiceStop)
        {
            var isRefused = !isOwn && room == conversation.room && !isTalking;
            if (!isEcho) End(conversation.room); // the player may already have started the next call
            if (isRefused) CallNotifier.Notify(conversation, "Voice|Declined");
            CallNotifier.StopRinging(conversation.room);
        }
    }

    /// <summary>Ends a call that the server has rejected, such as one to a former friend.</summary>
    internal void HandleRejection(ChatMsg command)
    {
        if (command.msg is ChatCommand.VoiceStart or ChatCommand.VoiceAccept) End(command.room!);
    }

    /// <summary>Updates the audio, and ends the player's call if nobody has answered in time.</summary>
    internal void Update()
    {
        voice.Update();
        if (!hasTimedOut) return;
        var conversation = conversations.Get(room!);
        Stop(conversation.room);
        CallNotifier.Notify(conversation, "Notifications|Unanswered");
        onChanged();
    }

    /// <summary>Ends all calls, without a message to the friends.</summary>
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
            .AddTransition(CallState.Nothing, CallState.Asking, CallStep.PlayerCalls, Ask)
            .AddTransition(CallState.Asked, CallState.Talking, CallStep.PlayerCalls, Accept)
            .AddTransition(CallState.Asked, CallState.Nothing, CallStep.AcceptedElsewhere)
            .AddTransition(CallState.Asking, CallState.Talking, CallStep.FriendAccepts)
            .AddTransition(CallState.Asking, CallState.Talking, CallStep.FriendAsks, Accept) // both have called at the same time
            .AddTransition(CallState.Asked, CallState.Nothing, CallStep.End)
            .AddTransition(CallState.Asking, CallState.Nothing, CallStep.End, _ => this.room = null)
            .AddTransition(CallState.Talking, CallState.Nothing, CallStep.End, _ => this.room = null)
            .SetStateEnterHandler(CallState.Talking, Open)
            .SetStateExitHandler(CallState.Talking, _ => voice.Close());

        void Ask(string room)
        {
            (this.room, callStart) = (room, Frame.RealTime);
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
