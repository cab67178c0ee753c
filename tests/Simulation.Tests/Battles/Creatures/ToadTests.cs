/*
 * Tests the toad that catches soldiers crossing its pond and explodes when it is full. Build lays
 * the pond between two houses, so that a group sent from one to the other must pass it, and
 * maxUnits decides whether the toad can fill up during a test. The tests follow its current
 * target, the number it has eaten and the result of its last catch.
 */
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Creatures;

public class ToadTests
{
    [Fact]
    public void TheToadEatsThoseWhoPassItsPondOneByOne()
    {
        var battle = CreateToad(maxUnits: 100);
        var group = Send(battle, 20);
        var toad = battle.environment.toad!;
        battle.RunUntil(() => toad.values.targetId.unitId != 0);
        Assert.InRange(battle.units.GetUnitById(toad.values.targetId)!.position.x, -200, 200);
        battle.RunUntil(() => group.values.count == 0);
        // It eats one at a time, so a group of 20 loses several soldiers but never all of them.
        Assert.InRange(toad.values.unitsCount, 3, 19);
        Assert.Equal(toad.values.unitsCount, battle.players.players[0].stats.Get(PlayerStatistic.Key.UnitsKilledByBoss));
    }

    [Fact]
    public void ToadCatchesNothingIfTargetDiesFirst()
    {
        var battle = CreateToad(maxUnits: 100);
        Send(battle, 20);
        var toad = battle.environment.toad!;
        battle.RunUntil(() => toad.values.unitsCount == 1);
        Assert.Equal(0, toad.values.lastCaught);
        battle.RunUntil(() => toad.values.targetId.unitId != 0);
        // The target dies between being chosen and being caught. The toad must then drop it and
        // report -1, where a successful catch gave 0.
        battle.units.GetUnitById(toad.values.targetId)!.Kill(PlayerStatistic.Key.UnitsDeadBySkills, default);
        battle.AdvanceTick();
        Assert.Equal((0, -1), (toad.values.targetId.unitId, toad.values.lastCaught));
    }

    [Fact]
    public void ToadDoesntCatchInvisibleUnits()
    {
        var battle = CreateToad(maxUnits: 100);
        var group = Send(battle, 8);
        Advance(battle, 1);
        // The timer outlasts the walk, so the whole group passes the pond unseen.
        foreach (var unit in group.units) unit.values.invisibleTimer = 100;
        battle.RunUntil(() => group.values.count == 0);
        Assert.Equal(0, battle.environment.toad!.values.unitsCount);
    }

    [Fact]
    public void FullToadExplodesAndResetsBuildingLevels()
    {
        var battle = CreateToad(maxUnits: 3);
        var (toad, points) = (battle.environment.toad!, battle.gameplay.points);
        Send(battle, 30);
        battle.RunUntil(() => toad.isExploding);
        // The count is cleared as soon as the explosion begins, but the buildings keep their
        // levels until explodeDelay has passed.
        Assert.Equal((0, 3), (toad.values.unitsCount, points[2].level));
        Advance(battle, toad.config.explodeDelay + 0.1f);
        Assert.All(points, point => Assert.Equal(1, point.level));
        Assert.True(toad.isExploding);
        battle.RunUntil(() => !toad.isExploding);
        Assert.Equal(0, toad.values.unitsCount);
        // Only three of the 30 soldiers were needed to fill it, so there are others left to show
        // that it eats again.
        battle.RunUntil(() => toad.values.unitsCount > 0);
    }

    [Fact]
    public void ToadIsInSyncOnAllMachines()
        => Assert.Null(new SyncCheck(host => Build(new() { host = host, isMultiplayer = true }, maxUnits: 5).Create(), seed: 3,
            ticks: 1500).FindDifference());

    private static Battle CreateToad(int maxUnits) => Build(new(), maxUnits).Load();

    /// <summary>Creates a match of two sides with a pond between them, and a highly upgraded house of the first side.</summary>
    private static TestMatch Build(TestMatch match, int maxUnits)
    {
        match.Add(-500, 0, 1, 50).Add(500, 0, 2, 20).Add(-500, 400, 1, 20, level: 3);
        match.map.environment.toad = new() { isEnabled = true, position = new(0, 100), maxUnits = maxUnits };
        // The pond reaches from -200 to 200, so the houses at -500 and 500 are well outside.
        match.map.zones.list.Add(new() { zoneType = ZoneType.Toad, points = [new(-200, -200), new(200, -200), new(200, 200), new(-200, 200)] });
        return match;
    }
}
