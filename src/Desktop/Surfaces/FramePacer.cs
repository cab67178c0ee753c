namespace Desktop;

/// <summary>
/// Keeps frames in step with the display. If presenting a frame already waits for the display, this doesn't wait; otherwise it keeps the processor
/// from drawing frames that are never shown.
/// </summary>
public sealed class FramePacer(TimeProvider? clock = null)
{
    /// <summary>
    /// The maximum game time of a single frame, in seconds. After a hang the game continues where it was, instead of jumping ahead. Frames of slow
    /// machines and minimised windows are shorter and count in full.
    /// </summary>
    private const double Longest = 0.25;

    private const double ShortestWait = 0.002; // shorter waits aren't exact enough

    private readonly TimeProvider clock = clock ?? new WakefulClock();
    private long? last;
    private bool isForgiven = true;

    /// <summary>
    /// Waits until the interval since the last call has passed. Returns the game time for the frame, and the time that has really passed, in seconds.
    /// </summary>
    public (float seconds, double realSeconds) Next(double interval)
    {
        var before = last ?? clock.GetTimestamp() - (long)(interval * clock.TimestampFrequency);
        var left = interval - clock.GetElapsedTime(before).TotalSeconds;
        if (left > ShortestWait) Thread.Sleep(TimeSpan.FromSeconds(left));
        var now = clock.GetTimestamp();
        var elapsed = clock.GetElapsedTime(before, now).TotalSeconds;
        last = now;
        var counted = isForgiven ? interval : Math.Min(elapsed, Longest);
        isForgiven = false;
        return ((float)counted, elapsed);
    }

    /// <summary>
    /// Counts the current frame with its normal length, however long it takes, so that animations started in it are shown from the beginning.
    /// </summary>
    public void ForgiveFrame() => isForgiven = true;
}
