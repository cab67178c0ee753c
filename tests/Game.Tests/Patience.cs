using System.Diagnostics;
using Stage.Testing;

namespace Game.Tests;

internal static class Patience
{
    /// <summary>Seconds. No machine takes so long, however busy it is.</summary>
    private const int Longest = 120;

    /// <summary>For what other threads do: lets frames pass until it has happened.</summary>
    public static void WaitUntil(this Driver driver, Func<bool> hasHappened)
    {
        var start = Stopwatch.GetTimestamp();
        do
        {
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > Longest) throw new TimeoutException($"It never happened:\n{driver.Dump()}");
            Thread.Sleep(1);
            driver.Run();
        } while (!hasHappened());
    }
}
