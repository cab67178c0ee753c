/*
 * Builds a match in which buildings 0 and 2 belong to the first player and 1 to the second, sends
 * groups between them and lets time pass in seconds.
 */
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace Simulation.Tests.Battles;

/// <summary>Helpers for units on the route between two sides that are 1000 apart: their armies walk 800, at 90 per second.</summary>
internal static class TestMarch
{
    public const float TickTime = 0.033f;

    public static Battle Create(int units = 50, Action<TestMatch>? setUp = null)
    {
        var match = new TestMatch().Add(-500, 0, 1, units).Add(500, 0, 2, 20).Add(-500, 400, 1, 20);
        // Runs before loading, while buildings can still be added; their indexes start at 3.
        setUp?.Invoke(match);
        return match.Load();
    }

    public static UnitGroup Send(Battle battle, int count, int from = 0, int to = 1)
        => battle.units.Go(Point(battle, from), Point(battle, to), count)!;

    public static PointInfo Point(Battle battle, int index) => battle.gameplay.points[index];

    /// <summary>
    /// Cuts off partial ticks: 1 / 0.033 is 30.3, so one second runs 30 ticks.
    /// </summary>
    public static void Advance(Battle battle, float seconds) => battle.Run((int)(seconds / TickTime));

    /// <summary>All groups that are on their way.</summary>
    public static List<UnitGroup> Groups(Battle battle)
    {
        // Filled once, so groups that leave later are missing.
        List<UnitGroup> groups = [];
        foreach (var group in battle.units.groups) groups.Add(group);
        return groups;
    }

    public static List<Unit> Units(UnitGroup group)
    {
        List<Unit> units = [];
        foreach (var unit in group.units) units.Add(unit);
        return units;
    }
}
