using System.Diagnostics;

namespace Desktop;

/// <summary>
/// Keeps frames in step with the display. Where showing a picture already waits for the display, there is nothing left
/// to wait for; where it doesn't, this keeps the processor from drawing pictures that nobody sees.
/// </summary>
internal sealed class FramePacer
{
    private const double Longest = 0.25;
    private const double ShortestWait = 0.002; // what the system's clock can't wait for exactly isn't worth it

    private long last = Stopwatch.GetTimestamp();

    /// <summary>Waits until the interval since the last call has passed. Gives the seconds since then, at most a quarter.</summary>
    public float Next(double interval)
    {
        var left = interval - Stopwatch.GetElapsedTime(last).TotalSeconds;
        if (left > ShortestWait) Thread.Sleep(TimeSpan.FromSeconds(left));
        var now = Stopwatch.GetTimestamp();
        var elapsed = Stopwatch.GetElapsedTime(last, now).TotalSeconds;
        last = now;
        return (float)Math.Min(elapsed, Longest);
    }
}
