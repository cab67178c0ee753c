namespace Stage.Sounds;

public enum Wave { Sine, Triangle, Saw, Square, Noise }

/// <summary>One of the voices that make up a sound.</summary>
public sealed record Layer
{
    public Wave wave { get; init; }

    /// <summary>In hertz. Noise has none.</summary>
    public float pitch { get; init; } = 440;

    /// <summary>How far the pitch glides until the end, in semitones.</summary>
    public float slide { get; init; }

    /// <summary>A second wave bends this one, and turns so many times as fast: that gives metal, glass and brass.</summary>
    public float ratio { get; init; } = 1;

    /// <summary>How far it does, at the height of the sound; 0 for not at all.</summary>
    public float bend { get; init; }

    /// <summary>Beside the other layers.</summary>
    public float volume { get; init; } = 1;

    /// <summary>Seconds until it begins.</summary>
    public float at { get; init; }

    /// <summary>Seconds from silence to its full height.</summary>
    public float attack { get; init; } = 0.002f;

    /// <summary>Seconds at its full height.</summary>
    public float hold { get; init; }

    /// <summary>Seconds in which it dies away.</summary>
    public float decay { get; init; } = 0.2f;

    /// <summary>Takes away what lies above so many hertz.</summary>
    public float? lowpass { get; init; }

    /// <summary>The limit above glides to so many hertz within the first third, as where a string is plucked.</summary>
    public float? lowpassTo { get; init; }

    /// <summary>Takes away what lies below so many hertz.</summary>
    public float? highpass { get; init; }

    internal float length => attack + hold + decay;

    internal Layer Hurry(float pace)
        => pace == 1 ? this : this with { at = at / pace, attack = attack / pace, hold = hold / pace, decay = decay / pace };

    internal bool isSound => at >= 0 && attack >= 0 && hold >= 0 && decay > 0;
}

/// <param name="at">Seconds after the start.</param>
/// <param name="pitch">Semitones above the layers as written.</param>
public sealed record Note(float at = 0, float pitch = 0, float volume = 1);
