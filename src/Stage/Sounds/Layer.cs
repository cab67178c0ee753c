namespace Stage.Sounds;

public enum Wave { Sine, Triangle, Saw, Square, Noise }

/// <summary>One of the voices that make up a sound.</summary>
public sealed record Layer
{
    public Wave wave { get; init; }

    /// <summary>The pitch in hertz. Noise has none.</summary>
    public float pitch { get; init; } = 440;

    /// <summary>How far the pitch glides until the end, in semitones.</summary>
    public float slide { get; init; }

    /// <summary>How many times as fast as this wave a second one turns that bends it: that gives metal, glass and brass.</summary>
    public float ratio { get; init; } = 1;

    /// <summary>How far the second wave bends this one at the height of the sound; 0 for not at all.</summary>
    public float bend { get; init; }

    /// <summary>The volume beside that of the other layers.</summary>
    public float volume { get; init; } = 1;

    /// <summary>Seconds until the layer begins.</summary>
    public float at { get; init; }

    /// <summary>Seconds from silence to its full height.</summary>
    public float attack { get; init; } = 0.002f;

    /// <summary>Seconds at its full height.</summary>
    public float hold { get; init; }

    /// <summary>Seconds in which it dies away.</summary>
    public float decay { get; init; } = 0.2f;

    /// <summary>The limit in hertz above which everything is taken away.</summary>
    public float? lowpass { get; init; }

    /// <summary>The hertz to which <see cref="lowpass"/> glides within the first third, as where a string is plucked.</summary>
    public float? lowpassTo { get; init; }

    /// <summary>The limit in hertz below which everything is taken away.</summary>
    public float? highpass { get; init; }

    internal float length => attack + hold + decay;

    internal Layer Hurry(float pace)
        => pace == 1 ? this : this with { at = at / pace, attack = attack / pace, hold = hold / pace, decay = decay / pace };

    internal bool isSound => at >= 0 && attack >= 0 && hold >= 0 && decay > 0;
}

/// <param name="at">Seconds after the start.</param>
/// <param name="pitch">Semitones above the layers as written.</param>
public sealed record Note(float at = 0, float pitch = 0, float volume = 1);
