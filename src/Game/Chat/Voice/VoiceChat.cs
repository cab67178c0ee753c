using KX.Engine;
using Stage.Input;
using Stage.Sounds;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>
/// Calls between friends. The microphone opens only after this player has called, or has said yes, and it listens only while they hold a key or have
/// chosen so. They talk with one friend at a time.
/// </summary>
/// <param name="say">Says a command of <see cref="ChatCommand"/> in a conversation.</param>
/// <param name="send">Brings a piece of speech to the server.</param>
public sealed class VoiceChat(Action<string, string> say, Action<ChatMsgVoice> send)
{
    /// <summary>Held while one speaks.</summary>
    public const Key TalkKey = Key.F2;

    /// <summary>Softer than this is silence.</summary>
    private const float Silence = 0.01f;

    /// <summary>Seconds after the last words in which somebody still counts as speaking.</summary>
    private const double Breath = 0.4;

    private readonly HashSet<string> requests = [];
    private readonly float[] heard = new float[SpeechCodec.FrameLength], played = new float[SpeechCodec.FrameLength];
    private SpeechCodec codec = new();
    private int heardLength;
    private Speaking own, other;
    private string? accepted;

    /// <summary>With whom the player talks, or has asked to. Null if there is nobody.</summary>
    public string? room { get; private set; }

    /// <summary>Both have wanted it.</summary>
    public bool isTalking { get; private set; }

    /// <summary>The player doesn't want to hold a key.</summary>
    public bool isAlwaysOn { get; set; }

    /// <summary>The player holds a button.</summary>
    public bool isButtonHeld { get; set; }

    /// <summary>Without a microphone one can still listen.</summary>
    public bool hasMicrophone { get; private set; }

    /// <summary>How loud the player speaks at this moment: 0 is silence, and 1 as loud as can be.</summary>
    public float ownLoudness => own.loudness;

    /// <summary>The same of their friend.</summary>
    public float otherLoudness => other.loudness;

    private static ISpeechDevice? device => Speech.device;

    /// <summary>Whether the friend in this conversation asks.</summary>
    public bool IsRequested(string room) => requests.Contains(room);

    /// <summary>Asks a friend, or says yes to them. That ends what the player talks with somebody else.</summary>
    public void Start(string room)
    {
        if (this.room == room && !requests.Contains(room)) return; // both can ask at the same time
        if (this.room != null && this.room != room) Stop(this.room);
        if (requests.Contains(room)) say(accepted = room, ChatCommand.VoiceAccept);
        else say(this.room = room, ChatCommand.VoiceStart);
    }

    /// <summary>Doesn't want to, or not any more.</summary>
    public void Stop(string room)
    {
        if (this.room != room && !requests.Contains(room)) return;
        say(room, ChatCommand.VoiceStop);
        End(room);
    }

    /// <summary>Follows what both say. An answer to what this player hasn't asked opens nothing.</summary>
    /// <param name="isOwn">The player has said it, perhaps in another copy of the game.</param>
    internal void Hear(string room, string? command, bool isOwn)
    {
        if (command == ChatCommand.VoiceStart && !isOwn) requests.Add(room);
        else if (command == ChatCommand.VoiceAccept && (isOwn ? accepted == room : this.room == room)) Begin(room);
        else if (command == ChatCommand.VoiceAccept && isOwn) requests.Remove(room);
        else if (command == ChatCommand.VoiceStop) End(room);
    }

    /// <summary>The server doesn't let them call, or nobody waits for their answer any more.</summary>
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

    /// <summary>The line is lost, or the player is another one.</summary>
    internal void EndAll()
    {
        requests.Clear();
        if (room != null) End(room);
    }

    private void Begin(string room)
    {
        if (this.room != null && this.room != room) End(this.room);
        requests.Remove(room);
        (this.room, accepted, isTalking, codec, heardLength, isAlwaysOn) = (room, null, true, new(), 0, false);
        hasMicrophone = device?.Open() == true;
    }

    private void End(string room)
    {
        requests.Remove(room);
        if (accepted == room) accepted = null;
        if (this.room != room) return;
        if (isTalking) device?.Close();
        (this.room, isTalking, isButtonHeld) = (null, false, false);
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
