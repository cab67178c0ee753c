using Concentus;
using Concentus.Enums;
using Stage.Sounds;

namespace VL2.Chat;

/// <summary>Compresses and decompresses speech. Each voice call needs a new instance, because the codec remembers earlier packets.</summary>
internal sealed class SpeechCodec
{
    /// <summary>The number of samples in a packet, which contains 40 ms.</summary>
    public const int FrameLength = VoiceChatHardware.SampleRate / 25;

    private const int BitsPerSecond = 20_000, LongestFrame = 400;

    private readonly IOpusEncoder encoder = OpusCodecFactory.CreateEncoder(VoiceChatHardware.SampleRate, 1, OpusApplication.OPUS_APPLICATION_VOIP);
    private readonly IOpusDecoder decoder = OpusCodecFactory.CreateDecoder(VoiceChatHardware.SampleRate, 1);

    public SpeechCodec() => encoder.Bitrate = BitsPerSecond;

    /// <returns>The compressed speech as Opus data in Base64.</returns>
    public string Encode(ReadOnlySpan<float> frame)
    {
        Span<byte> bytes = stackalloc byte[LongestFrame];
        return Convert.ToBase64String(bytes[..encoder.Encode(frame, FrameLength, bytes, LongestFrame)]);
    }

    /// <returns>Whether the data is valid speech. Other clients can send anything.</returns>
    public bool TryDecode(string? text, Span<float> frame)
    {
        Span<byte> bytes = stackalloc byte[LongestFrame];
        if (!Convert.TryFromBase64String(text ?? "", bytes, out var length) || length == 0) return false;
        try
        {
            return decoder.Decode(bytes[..length], frame, FrameLength) == FrameLength;
        }
        catch (Exception error) when (error is OpusException or ArgumentException or IndexOutOfRangeException)
        {
            return false;
        }
    }
}
