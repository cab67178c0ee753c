namespace Desktop;

/// <summary>
/// The length of the sound buffer. The buffer bridges pauses in the mixing, such as those of garbage collection. It grows only after long pauses,
/// because a longer buffer delays all sounds.
/// </summary>
public sealed class SoundBufferLength
{
    /// <summary>The initial length in seconds. Each sound is delayed by about this time.</summary>
    private const float Least = 0.06f;

    /// <summary>
    /// The maximum length in seconds. Longer pauses are ignored, because they are rare, such as when the whole program was stopped.
    /// </summary>
    private const float Most = 0.15f;

    /// <summary>Seconds of sound that the system usually takes out of the buffer at a time.</summary>
    private const float Taken = 0.02f;

    public float seconds { get; private set; } = Least;

    /// <summary>Enlarges the buffer if it would be too short for a pause twice as long as this one.</summary>
    /// <param name="pause">Seconds during which nothing was mixed.</param>
    public void EnlargeFor(double pause)
    {
        if (pause < Most) seconds = Math.Clamp(2 * (float)pause + Taken, seconds, Most);
    }
}
