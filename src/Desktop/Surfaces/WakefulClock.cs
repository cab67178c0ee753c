using KX.Engine;

namespace Desktop;

/// <summary>
/// A clock that also runs while the machine sleeps, unlike .NET's on some systems. The date would do that, too, but it jumps when someone corrects
/// it.
/// </summary>
internal sealed class WakefulClock : TimeProvider
{
    /// <summary>The system's id of this clock.</summary>
    private static readonly int clock = OperatingSystem.IsMacOS() ? 4 : 7;

    private readonly bool isThere = !OperatingSystem.IsWindows() && SystemClock.Read(clock) > 0;

    public override long TimestampFrequency => isThere ? 1_000_000_000 : base.TimestampFrequency;

    public override long GetTimestamp() => isThere ? SystemClock.Read(clock) : base.GetTimestamp();
}
