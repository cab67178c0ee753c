using System.Diagnostics;

namespace Bench;

/// <summary>What a step costs that is done again and again: milliseconds, those of all processors together, and bytes of garbage.</summary>
internal readonly record struct Costs(double median, double slowest, double processor, double bytes)
{
    private const int MostFrames = 300;
    private const int FewestFrames = 50;

    public static Costs Of(Action frame)
    {
        Repeat(frame, new double[MostFrames], seconds: 2); // until the code is compiled for good and all pictures are at hand
        var times = new double[MostFrames];
        var (processor, bytes) = (ProcessorTime(), GC.GetAllocatedBytesForCurrentThread());
        var frames = Repeat(frame, times, seconds: 5);
        (processor, bytes) = (ProcessorTime() - processor, GC.GetAllocatedBytesForCurrentThread() - bytes);
        Array.Sort(times, 0, frames);
        return new(times[frames / 2], times[frames * 99 / 100], processor / frames, (double)bytes / frames);
    }

    /// <summary>Fewer times than there is room for, when they take too long. Gives their number.</summary>
    private static int Repeat(Action frame, double[] times, double seconds)
    {
        var first = Stopwatch.GetTimestamp();
        for (var i = 0; i < times.Length; i++)
        {
            if (i >= FewestFrames && Stopwatch.GetElapsedTime(first).TotalSeconds > seconds) return i;
            var start = Stopwatch.GetTimestamp();
            frame();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        return times.Length;
    }

    private static double ProcessorTime()
    {
        using var process = Process.GetCurrentProcess();
        return process.TotalProcessorTime.TotalMilliseconds;
    }
}
