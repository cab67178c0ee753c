namespace Desktop;

/// <summary>
/// Detects that the machine has slept, by comparing two clocks. On Linux and macOS, .NET's clock stops during sleep, and <see cref="WakefulClock"/>
/// doesn't. On Windows neither clock stops, but Windows restores textures by itself.
/// </summary>
public sealed class SleepWatch(TimeProvider? wakeful = null, TimeProvider? sleepy = null)
{
    /// <summary>In seconds; a tolerance, because the clocks aren't read at exactly the same time.</summary>
    private const double Shortest = 0.5;

    private readonly TimeProvider wakeful = wakeful ?? new WakefulClock();
    private readonly TimeProvider sleepy = sleepy ?? TimeProvider.System;
    private double slept = double.MaxValue;

    /// <summary>Whether the machine has slept since the last call.</summary>
    public bool HasPassed()
    {
        var before = slept;
        slept = Read(wakeful) - Read(sleepy);
        return slept > before + Shortest;
    }

    private static double Read(TimeProvider clock) => (double)clock.GetTimestamp() / clock.TimestampFrequency;
}
