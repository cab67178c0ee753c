using KX.Engine;

namespace Desktop;

/// <summary>
/// Measures how long something takes, also while the machine sleeps, when that of .NET stands still on some systems. The date would know of it, too,
/// but it also jumps when somebody puts it right.
/// </summary>
internal sealed class WakefulClock : TimeProvider
{
    /// <summary>What the system calls this clock.</summary>
    private static readonly int clock = OperatingSystem.IsMacOS() ? 4 : 7;

    private readonly bool isThere = !OperatingSystem.IsWindows() && SystemClock.Read(clock) > 0;

    public override long TimestampFrequency => isThere ? 1_000_000_000 : base.TimestampFrequency;

    public override long GetTimestamp() => isThere ? SystemClock.Read(clock) : base.GetTimestamp();
}
