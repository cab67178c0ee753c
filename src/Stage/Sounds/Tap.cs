using KX.Content;

namespace Stage.Sounds;

/// <summary>Passes the samples of each sound to a listener for measuring. Costs nothing without a listener.</summary>
internal sealed class Tap
{
    public Action<SoundId, ReadOnlySpan<float>>? onPlayed { get; set; }

    /// <summary>Mixes the next samples of a sound into the buffer. Returns false when the sound has ended.</summary>
    /// <param name="later">
    /// The volume that the caller applies to the whole buffer afterwards. The samples for the listener already include it.
    /// </param>
    public bool Mix(PlayingSound playingSound, Span<float> buffer, float volume, float later = 1)
    {
        if (onPlayed == null) return playingSound.AddTo(buffer, volume);
        Span<float> alone = stackalloc float[buffer.Length];
        alone.Clear();
        var goesOn = playingSound.AddTo(alone, volume);
        for (var i = 0; i < alone.Length; i++)
        {
            buffer[i] += alone[i];
            alone[i] *= later * Mixer.Gain;
        }
        onPlayed(playingSound.sound.id, alone);
        return goesOn;
    }
}
