using System.Diagnostics;
using Desktop;
using KX.Engine;
using Stage.Windows;
using VL2.Menu;

namespace Bench;

/// <summary>The real program in a real window, with a new player. It needs a display, such as that of xvfb.</summary>
internal sealed class WindowedGame : IDisposable
{
    /// <summary>The maximum time to wait, in seconds. A longer wait probably means that an unexpected window has opened.</summary>
    private const int Timeout = 120;

    private readonly TemporaryPlayer player;
    private readonly GameLoop game;
    private long lastFrame = Stopwatch.GetTimestamp();

    public WindowedGame(string windowSize = WindowSize.Usual)
    {
        player = new(windowSize);
        game = new(StartOptions.Read());
        PassUntil(() => top is MainScreen { state: WindowState.Shown });
        WindowSize.Tell(game);
        Rest(3);
    }

    public static LayoutWindow? top => WindowSystem.Current;

    public void Rest(float seconds)
    {
        var end = Frame.RealTime + seconds;
        PassUntil(() => Frame.RealTime >= end);
    }

    /// <summary>Runs frames at the rate of a usual display, until the condition is true.</summary>
    public void PassUntil(Func<bool> hasHappened)
    {
        var start = Stopwatch.GetTimestamp();
        while (!hasHappened())
        {
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > Timeout)
                throw new TimeoutException($"Timed out with this window open: {top?.GetType().Name}");
            PassFrame();
        }
    }

    /// <returns>How many milliseconds the frame has taken.</returns>
    public double PassFrame()
    {
        var passed = Stopwatch.GetElapsedTime(lastFrame).TotalSeconds;
        if (passed < 1 / 60f) Thread.Sleep(TimeSpan.FromSeconds(1 / 60f - passed));
        passed = Stopwatch.GetElapsedTime(lastFrame).TotalSeconds;
        lastFrame = Stopwatch.GetTimestamp();
        game.RunFrame((float)double.Min(passed, 0.1), passed);
        return Stopwatch.GetElapsedTime(lastFrame).TotalMilliseconds;
    }

    public void Dispose()
    {
        game.Dispose();
        player.Dispose();
    }
}
