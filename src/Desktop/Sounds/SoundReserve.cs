namespace Desktop;

/// <summary>
/// How much sound is ready before it is heard. While the runtime tidies up its memory nobody can mix, and without a reserve the sound would break off
/// each time. With more of it each press is heard later. So it grows with the pauses, before one comes that is too long for it.
/// </summary>
public sealed class SoundReserve
{
    /// <summary>With so many seconds a press is heard after about 60 ms.</summary>
    private const float Least = 0.06f;

    /// <summary>What would need more is seldom, as when the whole program was stopped, and every later press would be late.</summary>
    private const float Most = 0.15f;

    /// <summary>Seconds that are with the system already, which takes about as much at a time.</summary>
    private const float Taken = 0.02f;

    public float seconds { get; private set; } = Least;

    /// <summary>Prepares for a pause that is twice as long as this one.</summary>
    /// <param name="pause">For how many seconds nobody has mixed.</param>
    public void Outlast(double pause)
    {
        if (pause < Most) seconds = Math.Clamp(2 * (float)pause + Taken, seconds, Most);
    }
}
