namespace Desktop;

/// <summary>
/// Detects that the machine has slept, by comparing a clock that stops during sleep with one that doesn't. On Windows it detects nothing, because
/// there both clocks are the same.
/// </summary>
public sealed class SleepDetector(TimeProvider? continuousClock = null, TimeProvider? pausingClock = null)
{
    /// <summary>
    /// The shortest sleep that is detected, in seconds. The clocks can differ a little, because they aren't read at exactly the same time.
    /// </summary>
    private const double Shortest = 0.5;

    private readonly TimeProvider continuousClock = continuousClock ?? new BootTimeClock();
    private readonly TimeProvider pausingClock = pausingClock ?? TimeProvider.System;
    private double slept = double.MaxValue;

    /// <summary>Whether the machine has slept since the last call.</summary>
    public bool HasSlept()
    {
        var before = slept;
        slept = Read(continuousClock) - Read(pausingClock);
        return slept > before + Shortest;
    }

    private static double Read(TimeProvider clock) => (double)clock.GetTimestamp() / clock.TimestampFrequency;
}
