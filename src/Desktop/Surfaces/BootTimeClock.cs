using KX.Engine;

namespace Desktop;

/// <summary>A clock that also runs while the machine sleeps, unlike .NET's own clock on Linux and macOS.</summary>
internal sealed class BootTimeClock : TimeProvider
{
    /// <summary>The system's number for the clock that doesn't stop during sleep.</summary>
    private static readonly int clock = OperatingSystem.IsMacOS() ? 4 : 7;

    private readonly bool isAvailable = !OperatingSystem.IsWindows() && PosixClock.Read(clock) > 0;

    public override long TimestampFrequency => isAvailable ? 1_000_000_000 : base.TimestampFrequency;

    public override long GetTimestamp() => isAvailable ? PosixClock.Read(clock) : base.GetTimestamp();
}
