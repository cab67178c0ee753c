using System.Diagnostics;
using Stage.Testing;

namespace Game.Tests;

internal static class Patience
{
    /// <summary>Seconds. No machine takes so long, however busy it is.</summary>
    private const int Longest = 120;

    /// <summary>Lets frames pass until something has happened that other threads do.</summary>
    /// <param name="frameTime">How long each frame is; 0 if no time shall pass.</param>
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
