namespace KX.Engine;

/// <summary>The clock of the frame being worked on. Whoever drives the frames advances it, once for each.</summary>
public static class Frame
{
    /// <summary>Counts the frames since the start, from 1 on; 0 before the first.</summary>
    public static int Number { get; private set; }

    /// <summary>Seconds since the previous frame in game time, which runs at <see cref="TimeScale"/>.</summary>
    public static float DeltaTime { get; private set; }

    /// <summary>Seconds since the previous frame, whatever the game's pace. A standstill counts as a single slow frame.</summary>
    public static float UnscaledDeltaTime { get; private set; }

    /// <summary>All frames' <see cref="UnscaledDeltaTime"/>: seconds since the start without standstills.</summary>
    public static double UnscaledTime { get; private set; }

    /// <summary>Seconds since the start as a clock on the wall would count them.</summary>
    public static double RealTime { get; private set; }

    /// <summary>Seconds of game time since the start.</summary>
    public static double GameTime { get; private set; }

    /// <summary>The pace of game time: 1 is real time, 0 stands still.</summary>
    public static float TimeScale { get; set; } = 1;

    /// <summary>Somebody looks at the frames. Tests and tools let them pass as fast as they can, and want each of them whole.</summary>
    public static bool IsLive { get; private set; }

    /// <param name="realSeconds">
    /// The seconds that have truly passed, if somebody looks at the frames. After a standstill they are more than the game makes up for.
    /// </param>
    public static void Advance(float seconds, double? realSeconds = null)
    {
        Number++;
        IsLive = realSeconds != null;
        UnscaledDeltaTime = seconds;
        DeltaTime = seconds * TimeScale;
        UnscaledTime += seconds;
        RealTime += realSeconds ?? seconds;
        GameTime += DeltaTime;
    }
}
