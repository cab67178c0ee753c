using KX;
using KX.Engine;
using Stage.Input;
using Stage.Sounds;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>
/// Calls between friends. The microphone opens only after this player has called, or has said yes, and it listens only while they hold a key or
/// have chosen so. They talk with one friend at a time.
/// </summary>
/// <param name="say">Says a command of <see cref="ChatCommand"/> in a conversation.</param>
/// <param name="send">Brings a piece of speech to the server.</param>
public sealed class VoiceChat(Action<string, string> say, Action<ChatMsgVoice> send)
{
    /// <summary>The key that is held to speak.</summary>
    public const Key TalkKey = Key.F2;

    /// <summary>Seconds for which a call rings.</summary>
    public const float TimeToAnswer = 30;

    /// <summary>Seconds that an answer may need on its way.</summary>
    private const float WayBack = 2;

    /// <summary>The loudness below which there is silence.</summary>
    private const float Silence = 0.01f;

    /// <summary>Seconds after the last words in which somebody still counts as speaking.</summary>
    private const double Breath = 0.4;

    /// <summary>The calls by the names of their conversations.</summary>
    private readonly Dictionary<string, SimpleFsm<CallState, CallStep, string>> calls = [];
    private readonly float[] heard = new float[SpeechCodec.FrameLength], played = new float[SpeechCodec.FrameLength];
    private SpeechCodec codec = new();
    private int heardLength;
    private double askedAt;
    private Speaking own, other;

    private enum CallState { Nothing, Asked, Asking, Talking }

    private enum CallStep { Want, FriendAsks, FriendAccepts, AcceptedElsewhere, End }

    /// <summary>The conversation with the friend with whom the player talks, or has asked to; null if there is nobody.</summary>
    public string? room { get; private set; }

    /// <summary>Whether both have wanted the call.</summary>
    public bool isTalking => Is(room, CallState.Talking);

    /// <summary>Whether nobody has answered the player's call, and nobody will.</summary>
    public bool waitsInVain => Is(room, CallState.Asking) && Frame.RealTime > askedAt + TimeToAnswer + WayBack;

    /// <summary>Whether the player is heard without holding a key.</summary>
    public bool isAlwaysOn { get; set; }

    /// <summary>Whether the player holds the button to speak.</summary>
    public bool isButtonHeld { get; set; }

    /// <summary>Whether there is a microphone. Without one the player can still listen.</summary>
    public bool hasMicrophone { get; private set; }

    /// <summary>How loud the player speaks at this moment: 0 is silence, and 1 as loud as can be.</summary>
    public float ownLoudness => own.loudness;

    /// <summary>How loud the friend speaks, from 0 to 1.</summary>
    public float otherLoudness => other.loudness;

    private static ISpeechDevice? device => Speech.device;

    /// <summary>Whether the friend in a conversation asks for a call.</summary>
    public bool IsRequested(string room) => Is(room, CallState.Asked);

    /// <summary>Asks a friend, or says yes to them. That ends what the player talks with somebody else.</summary>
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

    /// <summary>Follows what both say. An answer to what this player hasn't asked opens nothing.</summary>
    /// <param name="isOwn">Whether the player has said it, perhaps in another copy of the game.</param>
    internal void Hear(string room, string? command, bool isOwn)
    {
        if (command == ChatCommand.VoiceStart && !isOwn) Get(room).SetTrigger(CallStep.FriendAsks, room);
        else if (command == ChatCommand.VoiceAccept) Get(room).SetTrigger(isOwn ? CallStep.AcceptedElsewhere : CallStep.FriendAccepts, room);
        else if (command == ChatCommand.VoiceStop) End(room);
    }

    /// <summary>Ends a call that the server doesn't let the player make, or to which nobody listens any more.</summary>
    internal void Refuse(ChatMsg command)
    {
        if (command.msg is ChatCommand.VoiceStart or ChatCommand.VoiceAccept) End(command.room!);
    }

    internal void Hear(ChatMsgVoice frame)
    {
        if (!isTalking || frame.room != room || !codec.TryDecode(frame.dataStr, played)) return;
        other = Speaking.Hear(played);
        var volume = UsersManager.instance.settings.voiceChatVolume;
        foreach (ref var value in played.AsSpan()) value *= volume;
        device?.Play(played);
    }

    /// <summary>Sends what the player has said since the last frame.</summary>
    internal void Update()
    {
        if (!isTalking || device == null) return;
        device.isListening = hasMicrophone && (isAlwaysOn || isButtonHeld || Keyboard.IsDown(TalkKey));
        while (device.isListening && device.Hear(heard.AsSpan(heardLength)) is > 0 and var length)
        {
            heardLength += length;
            if (heardLength < heard.Length) continue;
            heardLength = 0;
            if (!heard.AsSpan().ContainsAnyExceptInRange(-Silence, Silence)) continue;
            own = Speaking.Hear(heard);
            send(new() { room = room, dataStr = codec.Encode(heard) });
        }
    }

    /// <summary>Ends all calls when the line is lost, or another player has come.</summary>
    internal void EndAll()
    {
        foreach (var room in calls.Keys.ToArray()) End(room);
        calls.Clear();
    }

    private void End(string room) => Get(room).SetTrigger(CallStep.End, room);

    private bool Is(string? room, CallState state)
        => (room != null && calls.TryGetValue(room, out var call) ? call.currentState : CallState.Nothing) == state;

    private SimpleFsm<CallState, CallStep, string> Get(string room)
    {
        if (calls.TryGetValue(room, out var call)) return call;
        return calls[room] = new SimpleFsm<CallState, CallStep, string>(CallState.Nothing)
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
            .SetStateExitHandler(CallState.Talking, _ => device?.Close());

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
        codec = new();
        heardLength = 0;
        isAlwaysOn = false;
        isButtonHeld = false;
        hasMicrophone = device?.Open() == true;
    }

    private readonly record struct Speaking(double time, float height)
    {
        public float loudness => Frame.RealTime - time < Breath ? height : 0;

        public static Speaking Hear(ReadOnlySpan<float> frame)
        {
            var height = 0f;
            foreach (var value in frame) height = float.Max(height, float.Abs(value));
            return new(Frame.RealTime, float.Min(height, 1));
        }
    }
}
