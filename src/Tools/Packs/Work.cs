using System.Diagnostics;
using System.Globalization;

namespace Tools.Packs;

/// <summary>What something has taken of its thread: others may keep the machine busy meanwhile.</summary>
/// <param name="seconds">Of a processor.</param>
/// <param name="bytes">All that it asked for, whether it was given back or not.</param>
internal readonly record struct Work(double seconds, long bytes)
{
    private const double Nanosecond = 1e-9;
    private const int Megabyte = 1024 * 1024;

    /// <summary>Only Linux tells how long a thread has worked. Elsewhere the clock has to do.</summary>
    private const string Processor = "/proc/thread-self/schedstat";

    private static readonly bool isLinux = File.Exists(Processor);

    /// <summary>Since this thread has begun.</summary>
    public static Work soFar => new(isLinux ? long.Parse(File.ReadAllText(Processor).Split(' ')[0], CultureInfo.InvariantCulture) * Nanosecond
        : Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency, GC.GetAllocatedBytesForCurrentThread());

    public static Work operator -(Work all, Work before) => new(all.seconds - before.seconds, all.bytes - before.bytes);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{seconds:0.0} s and {bytes / Megabyte} MB");
}
