namespace Desktop;

/// <summary>
/// Notices when the machine has slept. While it does, the clock of .NET stands still on Linux and Macs, and another one goes on. On Windows both go
/// on, and it brings back by itself what graphics cards have forgotten.
/// </summary>
public sealed class SleepWatch(TimeProvider? wakeful = null, TimeProvider? sleepy = null)
{
    /// <summary>In seconds. The clocks are read one after the other, and the processor may do something else in between.</summary>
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
