namespace Desktop;

/// <summary>
/// Keeps frames in step with the display. Where showing a picture already waits for the display, there is nothing left
/// to wait for; where it doesn't, this keeps the processor from drawing pictures that nobody sees.
/// </summary>
/// <param name="clock">Without one, that of the system.</param>
public sealed class FramePacer(TimeProvider? clock = null)
{
    /// <summary>
    /// After a standstill things go on from where they were, instead of jumping ahead. Frames of a slow machine or a minimised
    /// window are shorter and count in full.
    /// </summary>
    private const double Longest = 0.25;

    private const double ShortestWait = 0.002; // what the system's clock can't wait for exactly isn't worth it

    /// <summary>
    /// Seconds by which the date may run ahead. Beyond them the machine has slept, and on some systems only the date knows of that.
    /// </summary>
    private const double ShortestSleep = 5;

    private readonly TimeProvider clock = clock ?? TimeProvider.System;
    private long? last;
    private DateTimeOffset? lastDate;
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
        return ((float)counted, elapsed + FindSleep(elapsed));
    }

    /// <summary>
    /// Counts the current frame as an ordinary one, however long it takes. So what begins in it is seen from its beginning.
    /// </summary>
    public void ForgiveFrame() => isForgiven = true;

    /// <returns>Seconds since the last call that are not in those that the clock has counted. None if somebody has set the date back.</returns>
    private double FindSleep(double elapsed)
    {
        var date = clock.GetUtcNow();
        var sleep = (date - (lastDate ?? date)).TotalSeconds - elapsed;
        lastDate = date;
        return sleep > ShortestSleep ? sleep : 0;
    }
}
