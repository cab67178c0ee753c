namespace Desktop;

/// <summary>
/// Waits until the next frame is due, so that the processor doesn't draw frames that are never shown. Also measures the time between frames.
/// </summary>
public sealed class FramePacer(TimeProvider? clock = null)
{
    /// <summary>
    /// The maximum game time of a single frame, in seconds. After a hang, the game continues where it was instead of jumping ahead.
    /// </summary>
    private const double Longest = 0.25;

    private const double ShortestWait = 0.002; // shorter waits aren't exact enough

    private readonly TimeProvider clock = clock ?? new BootTimeClock();
    private long? last;
    private bool ignoresFrameTime = true;

    /// <summary>
    /// Waits until the given number of seconds has passed since the last call. Returns by how many seconds the game advances, and how many have
    /// really passed.
    /// </summary>
    public (float seconds, double realSeconds) Next(double interval)
    {
        var before = last ?? clock.GetTimestamp() - (long)(interval * clock.TimestampFrequency);
        var left = interval - clock.GetElapsedTime(before).TotalSeconds;
        if (left > ShortestWait) Thread.Sleep(TimeSpan.FromSeconds(left));
        var now = clock.GetTimestamp();
        var elapsed = clock.GetElapsedTime(before, now).TotalSeconds;
        last = now;
        var counted = ignoresFrameTime ? interval : Math.Min(elapsed, Longest);
        ignoresFrameTime = false;
        return ((float)counted, elapsed);
    }

    /// <summary>
    /// Counts the current frame with its normal length, however long it takes, so that animations started in it are shown from the beginning.
    /// </summary>
    public void IgnoreFrameTime() => ignoresFrameTime = true;
}
