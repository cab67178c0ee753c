using System.Diagnostics;
using Desktop;
using KX.Engine;
using SDL;
using Stage.Input;
using static SDL.SDL3;

namespace Bench;

/// <summary>
/// Measures how much of one core the first screen or a scene of the gallery needs, first while the mouse moves, and then at rest. It opens a real
/// window, so it needs a display, such as that of xvfb.
/// </summary>
internal static class MenuBench
{
    private const int Start = 10;

    /// <summary>In seconds. Long enough for a gust of wind in the landscape, and for the calm until the next one.</summary>
    private const int Period = 23;

    public static void Run(string? scene = null, string windowSize = WindowSize.Usual)
    {
        using var player = new TemporaryPlayer(windowSize);
        using var game = new GameLoop(scene == null ? StartOptions.Read() : StartOptions.Read("gallery", scene));
        Task.Run(() => Watch(game));
        game.Run();
    }

    private static async Task Watch(GameLoop game)
    {
        await Task.Delay(TimeSpan.FromSeconds(Start));
        WindowSize.Tell(game);
        for (var i = 1; i <= 2; i++) await Measure("While the mouse moves", MoveMouse);
        await Task.Delay(TimeSpan.FromSeconds(LastInputDevice.IdleTimeout + 5));
        for (var i = 1; i <= 2; i++) await Measure("At rest", _ => { });
        Application.Quit();
    }

    private static async Task Measure(string title, Action<int> act)
    {
        Console.Write($"{title}, % of one core in each second:");
        var whole = 0.0;
        var (garbage, frame) = (GC.GetTotalAllocatedBytes(), Frame.Number);
        for (var second = 0; second < Period; second++)
        {
            act(second);
            var share = await MeasureSecond();
            whole += share;
            Console.Write($" {share * 100:0.0}");
        }
        Console.WriteLine($"; on average {whole / Period * 100:0.0}");
        var (left, frames) = (GC.GetTotalAllocatedBytes() - garbage, Frame.Number - frame);
        Console.WriteLine($"  {left / 1024.0 / frames:0.0} KB of garbage for each of {frames} frames");
    }

    /// <summary>Moves the mouse between two places, every five seconds.</summary>
    private static unsafe void MoveMouse(int second)
    {
        if (second % 5 != 0) return;
        var move = new SDL_Event { motion = new() { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = second % 10 == 0 ? 300 : 800, y = 110 } };
        SDL_PushEvent(&move);
    }

    private static async Task<double> MeasureSecond()
    {
        var (processor, start) = (Environment.CpuUsage.TotalTime, Stopwatch.GetTimestamp());
        await Task.Delay(TimeSpan.FromSeconds(1));
        return (Environment.CpuUsage.TotalTime - processor) / Stopwatch.GetElapsedTime(start);
    }
}
