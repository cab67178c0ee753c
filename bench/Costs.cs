using System.Diagnostics;

namespace Bench;

/// <summary>What a step costs that is done again and again: milliseconds, those of all processors together, and bytes of garbage.</summary>
internal readonly record struct Costs(double median, double slowest, double processor, double bytes)
{
    private const int FewestFrames = 50;

    public static Costs operator -(Costs a, Costs b)
        => new(a.median - b.median, a.slowest - b.slowest, a.processor - b.processor, a.bytes - b.bytes);

    /// <param name="prepare">Comes before each frame, and isn't measured.</param>
    public static Costs Of(Action frame, Action? prepare = null, int mostFrames = 300)
    {
        var times = new double[mostFrames];
        Repeat(frame, prepare, times, seconds: 2, out _); // until the code is compiled for good and all pictures are at hand
        var processor = ProcessorTime();
        var frames = Repeat(frame, prepare, times, seconds: 5, out var bytes);
        processor = ProcessorTime() - processor;
        Array.Sort(times, 0, frames);
        return new(times[frames / 2], times[frames * 99 / 100], processor / frames, (double)bytes / frames);
    }

    /// <summary>
    /// Measures one frame after the other until there is no room for more times, or until that has taken long enough. Gives their number.
    /// </summary>
    private static int Repeat(Action frame, Action? prepare, double[] times, double seconds, out long bytes)
    {
        bytes = 0;
        var first = Stopwatch.GetTimestamp();
        for (var i = 0; i < times.Length; i++)
        {
            if (i >= FewestFrames && Stopwatch.GetElapsedTime(first).TotalSeconds > seconds) return i;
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
