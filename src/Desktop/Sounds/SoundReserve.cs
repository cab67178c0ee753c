namespace Desktop;

/// <summary>
/// The length of the sound buffer. Garbage collection pauses the mixing, and without a buffer the sound would break off each time. A longer buffer
/// delays all sounds, so it grows only as longer pauses occur.
/// </summary>
public sealed class SoundReserve
{
    /// <summary>In seconds. The sound of a pressed button then starts after about 60 ms.</summary>
    private const float Least = 0.06f;

    /// <summary>
    /// In seconds. Longer pauses are rare, such as when the whole program was stopped, and a longer buffer would delay every later sound.
    /// </summary>
    private const float Most = 0.15f;

    /// <summary>Seconds of sound that the system usually takes out of the buffer at a time.</summary>
    private const float Taken = 0.02f;

    public float seconds { get; private set; } = Least;

    /// <summary>Enlarges the buffer for pauses up to twice as long as this one.</summary>
    /// <param name="pause">Seconds during which nothing was mixed.</param>
    public void Outlast(double pause)
    {
        if (pause < Most) seconds = Math.Clamp(2 * (float)pause + Taken, seconds, Most);
    }
}
