namespace Stage.Sounds;

/// <summary>What people say to each other over a distance. The program connects its microphone here; without one there is nothing to hear.</summary>
public static class Speech
{
    /// <summary>Values for each second of speech, from -1 to 1.</summary>
    public const int SampleRate = 16_000;

    public static ISpeechDevice? device { get; set; }
}

/// <summary>A microphone, and where voices from far away are heard. Both are open only while somebody talks.</summary>
public interface ISpeechDevice
{
    /// <returns>Whether there is a microphone.</returns>
    bool Open();

    void Close();

    /// <summary>Whether the microphone hears anything.</summary>
    bool isListening { get; set; }

    /// <summary>Fills in what the microphone has heard since the last time.</summary>
    /// <returns>How much that is.</returns>
    int Hear(Span<float> samples);

    void Play(ReadOnlySpan<float> samples);
}
