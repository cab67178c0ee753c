using System.Diagnostics;
using Stage.Testing;
using VL2.Online;

namespace Game.Tests;

internal static class Patience
{
    /// <summary>Seconds. No machine takes so long, however busy it is.</summary>
    private const int Longest = 120;

    /// <summary>How many messages come at once at most.</summary>
    private const int MostMessages = 10;

    /// <summary>On a busy machine the game hears only one message in a frame. This lets it hear all that have come.</summary>
    public static void HearAll(this LineManager line)
    {
        for (var heard = 0; heard < MostMessages; heard++) line.UpdateTick(0);
    }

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
