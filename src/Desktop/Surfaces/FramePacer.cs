namespace Desktop;

/// <summary>
/// Keeps frames in step with the display. Where showing a picture already waits for the display, there is nothing left
/// to wait for; where it doesn't, this keeps the processor from drawing pictures that nobody sees.
/// </summary>
public sealed class FramePacer(TimeProvider? clock = null)
{
    /// <summary>
    /// After a standstill things go on from where they were, instead of jumping ahead. Frames of a slow machine or a minimised
    /// window are shorter and count in full.
    /// </summary>
    private const double Longest = 0.25;

    private const double ShortestWait = 0.002; // what the system's clock can't wait for exactly isn't worth it

    private readonly TimeProvider clock = clock ?? new WakefulClock();
    private long? last;
    private bool isForgiven = true;

    /// <summary>
    /// Waits until the interval since the last call has passed. Gives the seconds by which things should go on, and those that
    /// have truly passed.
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
    /// Counts the current frame as an ordinary one, however long it takes. So what begins in it is seen from its beginning.
    /// </summary>
    public void ForgiveFrame() => isForgiven = true;
}
