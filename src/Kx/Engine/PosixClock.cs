using System.Runtime.InteropServices;

namespace KX.Engine;

/// <summary>Reads clocks of Linux and macOS that .NET doesn't offer. The system identifies them by number.</summary>
public static class PosixClock
{
    /// <returns>Nanoseconds; 0 if the system doesn't have the clock.</returns>
    public static long Read(int number) => GetTime(number, out var time) == 0 ? time.seconds * 1_000_000_000L + time.nanoseconds : 0;

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int GetTime(int number, out Time time);

    private struct Time
    {
        public nint seconds, nanoseconds;
    }
}
