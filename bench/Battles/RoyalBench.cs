using System.Diagnostics;
using KX.Engine;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gallery.Scenes.Battle;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.Network;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using AI = VL2.Gameplay.Modules.AI;

namespace Bench;

/// <summary>What the largest match costs: eight computer players on a map that is much larger than the screen.</summary>
internal static class RoyalBench
{
    private const int Seed = 3, Repetitions = 5;

    /// <summary>How many frames at the start of the match aren't measured, since few units march then.</summary>
    private const int FirstFrames = 900;

    /// <param name="withLooks">Whether all soldiers and buildings have other looks than the default ones.</param>
    public static void Run(bool withLooks = false)
    {
        DatabaseManager.LoadIfNeeded();
        Localization.Load(ContentFolder.Of("texts"));
        ResultTable.PrintHead();
        var ticks = MeasureTicks();
        ResultTable.Print("a tick with eight computer players", ticks[ticks.Length / 2], 0.6, "ms");
        ResultTable.Print("  99 % of them take less than", ticks[ticks.Length * 99 / 100], 3, "ms");
        OffscreenDisplay.ForEach(display => MeasureFrames(display, withLooks));
    }

    /// <summary>
    /// Returns the durations of all ticks of a match, sorted. Other programs slow down some ticks, so the match is played several times, and the
    /// shortest duration of each tick counts.
    /// </summary>
    private static double[] MeasureTicks() => [.. Enumerable.Range(0, Repetitions).Select(_ => PlayTicks())
        .Aggregate((shortest, times) => [.. shortest.Zip(times, double.Min)]).Order()];

    private static List<double> PlayTicks()
    {
        var clock = new ManualClock();
        var battle = new Battle(CreateSetup(),
            new() { clock = clock, createModule = (slot, battle) => slot == ModuleSlot.AI ? new AI.Module(battle) : null });
        battle.Load();
        battle.Start();
        var times = new List<double>();
        while (!battle.isOver)
        {
            clock.now += Module.ONE_TICK_TIME_MS;
            var start = Stopwatch.GetTimestamp();
            battle.clock.UpdateTick();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return times;
    }

    private static void MeasureFrames(OffscreenDisplay display, bool withLooks)
    {
        var setup = CreateSetup();
        if (withLooks) SkinScenes.Dress(setup);
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        var shown = new ShownStage(display, pictures);
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(new(pictures, setup)))!.gameplay.battle.Start();
        for (var i = 0; i < FirstFrames; i++) ShowFrame();
        var costs = StepCosts.Of(ShowFrame, maxFrames: 4000);
        ResultTable.Print($"a whole frame, {display.title}", costs.median, 10, "ms");
        ResultTable.Print("  99 % of them take less than", costs.slowest, 20, "ms");

        void ShowFrame() => shown.ShowFrame(Module.ONE_TICK_TIME);
    }

    private static BattleSetup CreateSetup()
    {
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.isForMany)!;
        var parameters = new Matching.Parameters { emulator = true, aiComplexity = AIComplexity.Expert };
        return MatchFactory.Create(map, MatchRecords.AssignSeats(map, Seed, parameters), parameters);
    }
}
