using System.Runtime.InteropServices;
using KX.Engine;
using VL2.Gameplay.Host;

namespace Server.Battles;

/// <summary>
/// Limits the computing time of a match on a custom map. Only processor time counts, not the time that passes, so that matches aren't ended just
/// because the machine is busy.
/// </summary>
/// <param name="getWorkTime">The computing time used by the current thread, in milliseconds.</param>
internal sealed class CpuTimeBudget(Func<double> getWorkTime) : IBattleWatchdog
{
    /// <summary>How many milliseconds each tick may take on average. Eight computer players on the largest map need 0.3.</summary>
    public const double PerTick = 5;

    /// <summary>How many milliseconds can be used at once. The largest map needs 400 to load, and slow machines several times as many.</summary>
    public const double AtOnce = 10_000;

    private double left = AtOnce, last;

    /// <summary>Called before the match continues, which can be on another thread than before.</summary>
    public void Begin() => last = getWorkTime();

    void IBattleWatchdog.OnTick() => left = double.Min(AtOnce, left + PerTick);

    /// <exception cref="InvalidDataException">The match needs too much computing time.</exception>
    public void OnStep()
    {
        var now = getWorkTime();
        left -= now - last;
        last = now;
        if (left < 0) throw new InvalidDataException("The map needs more computing time than a server has for one match");
    }
}

/// <summary>The processor time used by the current thread, in milliseconds. It stands still while the thread waits.</summary>
internal static class ThreadCpuTime
{
    /// <summary>The system's number for the clock of a thread.</summary>
    private static readonly int clock = OperatingSystem.IsMacOS() ? 16 : 3;

    public static double now
    {
        get
        {
            if (OperatingSystem.IsWindows())
                return GetThreadTimes(GetCurrentThread(), out _, out _, out var kernel, out var user)
                    ? TimeSpan.FromTicks(kernel + user).TotalMilliseconds : 0;
            return PosixClock.Read(clock) / 1e6;
        }
    }

    [DllImport("kernel32")]
    private static extern nint GetCurrentThread();

    [DllImport("kernel32")]
    private static extern bool GetThreadTimes(nint thread, out long creation, out long exit, out long kernel, out long user);
}
