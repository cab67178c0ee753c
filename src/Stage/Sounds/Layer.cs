namespace Stage.Sounds;

public enum Wave { Sine, Triangle, Saw, Square, Noise }

/// <summary>One of the waves that are layered to make a sound.</summary>
public sealed record Layer
{
    public Wave wave { get; init; }

    /// <summary>The pitch in hertz. Noise has none.</summary>
    public float pitch { get; init; } = 440;

    /// <summary>The change of pitch until the end, in semitones.</summary>
    public float slide { get; init; }

    /// <summary>The frequency of the modulating wave as a multiple of this layer's own frequency, for FM synthesis.</summary>
    public float ratio { get; init; } = 1;

    /// <summary>The strength of the FM modulation at full volume; 0 for none.</summary>
    public float bend { get; init; }

    /// <summary>The volume relative to the other layers.</summary>
    public float volume { get; init; } = 1;

    /// <summary>Seconds from the start of a note to the start of the layer.</summary>
    public float at { get; init; }

    /// <summary>Seconds from silence to full volume.</summary>
    public float attack { get; init; } = 0.002f;

    /// <summary>Seconds at full volume.</summary>
    public float hold { get; init; }

    /// <summary>Seconds to fade out.</summary>
    public float decay { get; init; } = 0.2f;

    /// <summary>The cutoff frequency of a low-pass filter in hertz.</summary>
    public float? lowpass { get; init; }

    /// <summary>The frequency to which <see cref="lowpass"/> moves during the first third of the layer, as for a plucked string.</summary>
    public float? lowpassTo { get; init; }

    /// <summary>The cutoff frequency of a high-pass filter in hertz.</summary>
    public float? highpass { get; init; }

    internal float length => attack + hold + decay;

    internal Layer SpeedUp(float pace)
        => pace == 1 ? this : this with { at = at / pace, attack = attack / pace, hold = hold / pace, decay = decay / pace };

    internal bool isSound => at >= 0 && attack >= 0 && hold >= 0 && decay > 0;
}

/// <param name="at">Seconds after the start of the sound.</param>
/// <param name="pitch">Semitones above the pitch of the layers.</param>
public sealed record Note(float at = 0, float pitch = 0, float volume = 1);
