using System.Diagnostics;
using Stage.Testing;

namespace Game.Tests;

internal static class Patience
{
    /// <summary>Seconds. No machine takes so long, however busy it is.</summary>
    private const int Longest = 120;

    /// <summary>For what other threads do: lets frames pass until it has happened.</summary>
    /// <param name="frameTime">0 if it shall take no time.</param>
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
