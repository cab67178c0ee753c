using System.Diagnostics;

namespace Bench;

/// <summary>
/// The cost of a repeated step: the median and the 99th percentile of its duration, its average processor time on all cores, and the average number
/// of bytes that it allocates on its own thread. Times are in milliseconds.
/// </summary>
internal readonly record struct StepCosts(double median, double slowest, double processor, double bytes)
{
    private const int MinFrames = 50;

    public static StepCosts operator -(StepCosts a, StepCosts b)
        => new(a.median - b.median, a.slowest - b.slowest, a.processor - b.processor, a.bytes - b.bytes);

    /// <param name="prepare">Called before each frame. Of the costs, only the processor time includes it.</param>
    public static StepCosts Of(Action frame, Action? prepare = null, int maxFrames = 300)
    {
        var times = new double[maxFrames];
        Repeat(frame, prepare, times, seconds: 2, out _); // not counted, since code is still being compiled and pictures are being loaded
        var processor = ProcessorTime();
        var frames = Repeat(frame, prepare, times, seconds: 5, out var bytes);
        processor = ProcessorTime() - processor;
        Array.Sort(times, 0, frames);
        return new(times[frames / 2], times[frames * 99 / 100], processor / frames, (double)bytes / frames);
    }

    /// <summary>
    /// Measures frames until <paramref name="times"/> is full, or <paramref name="seconds"/> have passed and <see cref="MinFrames"/> are measured.
    /// Returns the number of measured frames.
    /// </summary>
    private static int Repeat(Action frame, Action? prepare, double[] times, double seconds, out long bytes)
    {
        bytes = 0;
        var first = Stopwatch.GetTimestamp();
        for (var i = 0; i < times.Length; i++)
        {
            if (i >= MinFrames && Stopwatch.GetElapsedTime(first).TotalSeconds > seconds) return i;
            prepare?.Invoke();
            var before = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            frame();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            bytes += GC.GetAllocatedBytesForCurrentThread() - before;
        }
        return times.Length;
    }

    private static double ProcessorTime()
    {
        using var process = Process.GetCurrentProcess();
        return process.TotalProcessorTime.TotalMilliseconds;
    }
}
