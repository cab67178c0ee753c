using KX.Content;

namespace Stage.Sounds;

/// <summary>Lets those who measure hear each sound by itself. As long as nobody does, it costs nothing.</summary>
internal sealed class Tap
{
    public Action<SoundId, ReadOnlySpan<float>>? heard { get; set; }

    /// <summary>Adds what comes next of a voice to the buffer. Answers no when nothing is left.</summary>
    /// <param name="later">What will be left of the volume when the buffer is turned down later; 1 for all of it.</param>
    public bool Mix(Voice voice, Span<float> buffer, float volume, float later = 1)
    {
        if (heard == null) return voice.AddTo(buffer, volume);
        Span<float> alone = stackalloc float[buffer.Length];
        alone.Clear();
        var goesOn = voice.AddTo(alone, volume);
        for (var i = 0; i < alone.Length; i++)
        {
            buffer[i] += alone[i];
            alone[i] *= later * Mixer.Gain;
        }
        heard(voice.sound.id, alone);
        return goesOn;
    }
}
