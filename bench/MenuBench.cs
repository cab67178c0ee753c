using System.Diagnostics;
using Desktop;
using KX.Engine;
using VL2.Tutorials;

namespace Bench;

/// <summary>
/// Which share of one core the first screen takes while nobody touches it: the real program in a real window, with all of its
/// threads. It needs a display, such as that of xvfb.
/// </summary>
internal static class MenuBench
{
    private const int Start = 10;

    /// <summary>The village of the first screen rests for some seconds after each breeze. This is both together.</summary>
    private const int Period = 23;

    public static void Run()
    {
        FirstBattle.isWanted = false;
        using var game = new GameLoop(StartOptions.Read());
        Task.Run(Watch);
        game.Run();
    }

    private static async Task Watch()
    {
        await Task.Delay(TimeSpan.FromSeconds(Start));
        for (var i = 1; i <= 3; i++)
        {
            Console.Write($"Period {i}, second by second, in % of one core:");
            var whole = 0.0;
            for (var second = 0; second < Period; second++)
            {
                var share = await MeasureSecond();
                whole += share;
                Console.Write($" {share * 100:0.0}");
            }
            Console.WriteLine($"; on average {whole / Period * 100:0.0}");
        }
        Application.Quit();
    }

    private static async Task<double> MeasureSecond()
    {
        var (processor, start) = (Environment.CpuUsage.TotalTime, Stopwatch.GetTimestamp());
        await Task.Delay(TimeSpan.FromSeconds(1));
        return (Environment.CpuUsage.TotalTime - processor) / Stopwatch.GetElapsedTime(start);
    }
}
