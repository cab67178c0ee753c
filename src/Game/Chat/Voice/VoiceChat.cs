using KX.Engine;
using Stage.Input;
using Stage.Sounds;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>The audio of a call. The player holds a key or a button to speak, or leaves the microphone on.</summary>
public sealed class VoiceChat
{
    /// <summary>The key that is held to speak.</summary>
    public const Key TalkKey = Key.F2;

    /// <summary>The volume below which a packet counts as silence.</summary>
    private const float Silence = 0.01f;

    /// <summary>For how many seconds someone still counts as speaking after their last audible packet.</summary>
    private const double Breath = 0.4;

    private readonly float[] heard = new float[SpeechCodec.FrameLength], played = new float[SpeechCodec.FrameLength];
    private SpeechCodec codec = new();
    private int heardLength;
    private Speaking own, other;

    /// <summary>The chat of the current call; null without a call.</summary>
    private string? room;

    public VoiceChat() => server.Subscribe<ChatMsgVoice>(MessageName.OnVoiceChat, Play);

    /// <summary>Whether the microphone is active without holding a key.</summary>
    public bool isAlwaysOn { get; set; }

    /// <summary>Whether the player holds the on-screen button to speak.</summary>
    public bool isButtonHeld { get; set; }

    /// <summary>Whether a microphone was found at the start of the call. Without one the player can still listen.</summary>
    public bool hasMicrophone { get; private set; }

    /// <summary>How loud the player's voice is at the moment, from 0 to 1.</summary>
    public float ownLoudness => own.loudness;

    /// <summary>How loud the friend's voice is at the moment, from 0 to 1.</summary>
    public float otherLoudness => other.loudness;

    private static MultiplayerManager server => MatchConnectionManager.instance.server;

    private static IVoiceChatDevice? device => VoiceChatHardware.device;

    internal void Open(string room)
    {
        this.room = room;
        codec = new();
        heardLength = 0;
        isAlwaysOn = false;
        isButtonHeld = false;
        hasMicrophone = device?.Open() == true;
    }

    internal void Close()
    {
        room = null;
        device?.Close();
    }

    /// <summary>Sends the player's speech while the microphone is on.</summary>
    internal void Update()
    {
        if (room == null || device == null) return;
        device.isListening = hasMicrophone && (isAlwaysOn || isButtonHeld || Keyboard.IsDown(TalkKey));
        while (device.isListening && device.ReadSamples(heard.AsSpan(heardLength)) is > 0 and var length)
        {
            heardLength += length;
            if (heardLength < heard.Length) continue;
            heardLength = 0;
            if (!heard.AsSpan().ContainsAnyExceptInRange(-Silence, Silence)) continue;
            own = Speaking.Measure(heard);
            server.Send(MessageName.OnVoiceChat, new ChatMsgVoice { room = room, dataStr = codec.Encode(heard) });
        }
    }

    private void Play(ChatMsgVoice frame)
    {
        if (room == null || frame.room != room || !codec.TryDecode(frame.dataStr, played)) return;
        other = Speaking.Measure(played);
        var volume = UsersManager.instance.settings.voiceChatVolume;
        foreach (ref var value in played.AsSpan()) value *= volume;
        device?.Play(played);
    }

    private readonly record struct Speaking(double time, float height)
    {
        public float loudness => Frame.RealTime - time < Breath ? height : 0;

        public static Speaking Measure(ReadOnlySpan<float> frame)
        {
            var height = 0f;
            foreach (var value in frame) height = float.Max(height, float.Abs(value));
            return new(Frame.RealTime, float.Min(height, 1));
        }
    }
}
