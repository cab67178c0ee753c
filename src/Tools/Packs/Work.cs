using System.Globalization;
using Server.Battles;

namespace Tools.Packs;

/// <summary>What something has taken of its thread: others may keep the machine busy meanwhile.</summary>
/// <param name="seconds">Of a processor.</param>
/// <param name="bytes">All that it asked for, whether it was given back or not.</param>
internal readonly record struct Work(double seconds, long bytes)
{
    private const int Megabyte = 1024 * 1024;

    /// <summary>Since this thread has begun.</summary>
    public static Work soFar => new(ThreadTime.now / 1000, GC.GetAllocatedBytesForCurrentThread());

    public static Work operator -(Work all, Work before) => new(all.seconds - before.seconds, all.bytes - before.bytes);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{seconds:0.0} s and {bytes / Megabyte} MB");
}
