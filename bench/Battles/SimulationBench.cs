using System.Diagnostics;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Network;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;

namespace Bench;

/// <summary>Measures how much time and memory the simulation of matches needs.</summary>
internal static class SimulationBench
{
    private const int Few = 1000;
    private const int Many = 4000;

    public static void Run()
    {
        DatabaseManager.LoadIfNeeded();
        ResultTable.PrintHead();
        var few = MarchingArmies.Simulate(Few);
        var many = MarchingArmies.Simulate(Many);
        MeasureTicks(few, Few, 0.2);
        MeasureTicks(many, Many, 0.8);
        MeasureSnapshot(few, Few, 0.1);
        MeasureSnapshot(many, Many, 0.4);
        foreach (var (ticks, aim) in new[] { (15, 4), (60, 14), (580, 130) }) MeasureReturn(few, ticks, aim);
        MeasureSkills(few);
        MeasureMemory(many);
        MeasureMatches();
    }

    private static void MeasureSkills(MarchingArmies armies)
    {
        armies.castsSkills = true;
        MeasureTicks(armies, $"{Few:n0} units, and a skill cast each second", 0.2, maxBytes: 1000);
    }

    private static void MeasureTicks(MarchingArmies armies, int units, double aim) => MeasureTicks(armies, $"{units:n0} marching units", aim);

    private static void MeasureTicks(MarchingArmies armies, string title, double aim, int maxBytes = 0)
    {
        var costs = StepCosts.Of(armies.battle.AdvanceTick, armies.GiveOrders, maxFrames: 3000);
        ResultTable.Print($"a tick with {title}", costs.median, aim, "ms");
        ResultTable.Print("  99 % of them take less than", costs.slowest, 3 * aim, "ms");
        ResultTable.Print("  garbage for each tick", Math.Round(costs.bytes), maxBytes, "bytes");
    }

    private static void MeasureSnapshot(MarchingArmies armies, int units, double aim)
    {
        var snapshot = new BattleState();
        var costs = StepCosts.Of(() => snapshot.CopyFrom(armies.battle.currentState));
        ResultTable.Print($"saving a state with {units:n0} units", costs.median, aim, "ms");
    }

    private static void MeasureReturn(MarchingArmies armies, int ticks, double aim)
    {
        var battle = armies.battle;
        var state = battle.SaveState();
        for (var i = 0; i < ticks; i++)
        {
            armies.GiveOrders();
            battle.AdvanceTick();
        }
        var costs = StepCosts.Of(() =>
        {
            battle.RestoreState(state);
            for (var i = 0; i < ticks; i++) battle.AdvanceTick();
        });
        ResultTable.Print($"a rollback of {ticks} ticks with {Few:n0} units", costs.median, aim, "ms");
    }

    private static void MeasureMemory(MarchingArmies armies)
    {
        var before = GC.GetTotalMemory(true);
        var states = new BattleState[Module.STATE_HISTORY_ENTRIES_COUNT];
        foreach (ref var state in states.AsSpan()) (state = new()).CopyFrom(armies.battle.currentState);
        ResultTable.Print($"memory for {states.Length} states with {Many:n0} units", (GC.GetTotalMemory(true) - before) / 1e6, 150, "MB");
        GC.KeepAlive(states);
    }

    /// <summary>Measures how long it takes to simulate ten minutes of play. If a match ends sooner, the next one begins.</summary>
    private static void MeasureMatches()
    {
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.players!.Length == 2)!;
        var watch = Stopwatch.StartNew();
        var left = 10L * 60 * 1000 / Module.ONE_TICK_TIME_MS;
        for (var seed = 1; left > 0; seed++)
        {
            var parameters = new Matching.Parameters { emulator = true };
            var battle = new Battle(MatchFactory.Create(map, MatchRecords.AssignSeats(map, seed, parameters), parameters));
            battle.Load();
            battle.Start();
            new RandomOrders(battle, seed).Play(left);
            left -= battle.tick;
        }
        ResultTable.Print("simulating ten minutes of matches for two players", watch.Elapsed.TotalSeconds, 3, "s");
    }
}
