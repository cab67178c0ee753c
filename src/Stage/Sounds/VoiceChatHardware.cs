namespace Stage.Sounds;

/// <summary>Gives voice chat access to the program's microphone and speakers.</summary>
public static class VoiceChatHardware
{
    /// <summary>Samples per second. Their values are from -1 to 1.</summary>
    public const int SampleRate = 16_000;

    public static IVoiceChatDevice? device { get; set; }
}

/// <summary>A microphone and an output for other players' voices. Both are open only during a voice call.</summary>
public interface IVoiceChatDevice
{
    /// <returns>Whether the microphone was opened.</returns>
    bool Open();

    void Close();

    /// <summary>Whether the microphone records.</summary>
    bool isListening { get; set; }

    /// <summary>Moves recorded samples into the buffer, as many as fit.</summary>
    /// <returns>The number of samples.</returns>
    int ReadSamples(Span<float> samples);

    void Play(ReadOnlySpan<float> samples);
}
