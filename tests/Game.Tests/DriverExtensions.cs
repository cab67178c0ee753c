using System.Diagnostics;
using Stage.Testing;

namespace Game.Tests;

internal static class DriverExtensions
{
    /// <summary>The longest wait in seconds. No machine takes that long, however busy it is.</summary>
    private const int Longest = 120;

    /// <summary>Runs frames until another thread has done something.</summary>
    /// <param name="frameTime">The length of each frame; 0 if no game time shall pass.</param>
    public static void WaitUntil(this Driver driver, Func<bool> hasHappened, float frameTime = 1 / 60f)
    {
        var start = Stopwatch.GetTimestamp();
        do
        {
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > Longest) throw new TimeoutException($"It never happened:\n{driver.Dump()}");
            Thread.Sleep(1);
            driver.Run(frameTime: frameTime);
        } while (!hasHappened());
    }
}
