using System.Diagnostics;
using KX.Engine;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Database.Managers;
using VL2.Gallery.Scenes.Battle;
using VL2.Gameplay.Modules.Network;
using VL2.Gameplay.Scripts;
using VL2.Gameplay.Summary;
using VL2.Matches;

namespace Bench;

/// <summary>How long the replay of a match takes to jump to a random moment, and to draw it.</summary>
internal static class ReplayBench
{
    private const int Minutes = 10, Jumps = 60;

    public static void Run()
    {
        DatabaseManager.LoadIfNeeded();
        Localization.Load(ContentFolder.Of("texts"));
        foreach (var map in new[] { "two-fords", "frozen-ring" })
        {
            var replay = ReplayScenes.Record(map, Minutes * 60);
            OffscreenDisplay.ForEach(display => Measure(map, replay, display));
        }
    }

    private static void Measure(string map, ReplayData replayData, OffscreenDisplay display)
    {
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        var (shown, chance) = (new ShownStage(display, pictures), new Random(1));
        var start = Stopwatch.GetTimestamp();
        var replay = WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(Replay.Open(pictures, replayData)))!.gameplay.replay;
        while (replay!.result == null) Show();
        var ahead = Stopwatch.GetElapsedTime(start).TotalSeconds;

        var times = new double[Jumps];
        for (var i = 0; i < Jumps; i++)
        {
            Show();
            start = Stopwatch.GetTimestamp();
            replay.GoTo(chance.NextInt64(replay.length));
            Show();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        var memory = GC.GetTotalMemory(forceFullCollection: true);
        replay = null;
        WindowSystem.HideAll(atOnce: true);
        for (var i = 0; i < 3; i++) Show();
        memory -= GC.GetTotalMemory(forceFullCollection: true);
        Console.WriteLine($"{Minutes} minutes on {map}, {display.title}: a jump takes {times[Jumps / 2]:0} ms (median), {times[^1]:0} ms at most. "
            + $"Loading the whole replay takes {ahead:0.0} s and {memory / 1e6:0} MB");

        void Show() => shown.ShowFrame(Module.ONE_TICK_TIME);
    }
}
