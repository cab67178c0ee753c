using System.Runtime.InteropServices;

namespace Server.Battles;

/// <summary>How long a processor has worked for the thread at hand. While the thread waits for one, it stands still.</summary>
internal static class ThreadTime
{
    /// <summary>What the system calls the clock of a thread.</summary>
    private static readonly int clock = OperatingSystem.IsMacOS() ? 16 : 3;

    /// <summary>In milliseconds.</summary>
    public static double now
    {
        get
        {
            if (OperatingSystem.IsWindows())
                return GetThreadTimes(GetCurrentThread(), out _, out _, out var kernel, out var user)
                    ? TimeSpan.FromTicks(kernel + user).TotalMilliseconds : 0;
            return GetTime(clock, out var time) == 0 ? time.seconds * 1e3 + time.nanoseconds / 1e6 : 0;
        }
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int GetTime(int clock, out Time time);

    [DllImport("kernel32")]
    private static extern nint GetCurrentThread();

    [DllImport("kernel32")]
    private static extern bool GetThreadTimes(nint thread, out long creation, out long exit, out long kernel, out long user);

    private struct Time
    {
        public nint seconds, nanoseconds;
    }
}
