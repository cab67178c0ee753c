namespace KX.Engine;

/// <summary>The clock of the current frame. The frame loop advances it once per frame.</summary>
public static class Frame
{
    /// <summary>The number of the current frame, starting with 1; 0 before the first frame.</summary>
    public static int Number { get; private set; }

    /// <summary>Seconds since the previous frame in game time, which runs at <see cref="TimeScale"/>.</summary>
    public static float DeltaTime { get; private set; }

    /// <summary>Seconds since the previous frame, regardless of <see cref="TimeScale"/>. A long freeze counts as a single slow frame.</summary>
    public static float UnscaledDeltaTime { get; private set; }

    /// <summary>The sum of all <see cref="UnscaledDeltaTime"/>: seconds since the start without freezes.</summary>
    public static double UnscaledTime { get; private set; }

    /// <summary>Real seconds since the start, including freezes.</summary>
    public static double RealTime { get; private set; }

    /// <summary>Seconds of game time since the start.</summary>
    public static double GameTime { get; private set; }

    /// <summary>The speed of game time: 1 is real time, 0 is paused.</summary>
    public static float TimeScale { get; set; } = 1;

    /// <summary>
    /// Whether frames are shown in real time. Tests and tools run frames as fast as possible, and need each frame complete, with nothing left to
    /// load.
    /// </summary>
    public static bool IsRealTime { get; private set; }

    /// <param name="realSeconds">
    /// The real seconds since the last frame; null if frames aren't shown in real time. After a freeze this is more than <paramref name="seconds"/>.
    /// </param>
    public static void Advance(float seconds, double? realSeconds = null)
    {
        Number++;
        IsRealTime = realSeconds != null;
        UnscaledDeltaTime = seconds;
        DeltaTime = seconds * TimeScale;
        UnscaledTime += seconds;
        RealTime += realSeconds ?? seconds;
        GameTime += DeltaTime;
    }
}
