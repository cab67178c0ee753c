/*
 * Measures how much memory a battle allocates while a worm, a toad and a flame are all busy. Build
 * puts the three creatures on the way between two houses, and the test sends an army, waits until
 * every creature is at work, and only then compares the thread's allocation counter before and
 * after short runs.
 */
using Simulation.Tests.Battles.Skills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Environment;
using static VL2.Database.Map.AutoSkills.SkillSpline;

namespace Simulation.Tests.Battles.Creatures;

public class GarbageTests
{
    /// <summary>The average number of bytes that each tick may allocate: most allocate nothing, but occasionally one does.</summary>
    private const int MaxGarbage = 16;

    /// <summary>Garbage collections would make battles with creatures stutter.</summary>
    [Fact]
    public void CreaturesLeaveNoGarbageBehind()
    {
        var battle = Build().Load();
        TestMarch.Send(battle, 200);
        // What is allocated while the creatures start up must not count, so measuring waits for
        // the first slime and for four eaten soldiers.
        battle.RunUntil(() => battle.environment.worm!.values.slime.first != 0 && battle.environment.toad!.values.unitsCount > 3);
        Assert.True(battle.environment.autoSkills.IsWandering(SkillType.MovingFlame));
        var least = long.MaxValue; // occasionally a table grows
        for (var i = 0; i < 10; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            battle.Run(20);
            // Garbage that is made steadily shows up in all ten rounds and so in the smallest one,
            // while a single growing table spoils just its own round. The limit for 20 ticks is 20
            // * 16 = 320 bytes.
            least = long.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.InRange(least, 0, 20 * MaxGarbage);
        // If the worm had gone underground meanwhile, the rounds would have measured less than
        // they claim.
        Assert.True(battle.environment.worm!.values.currentState >= WormState.OnTheGroundNoUnits);
    }

    /// <summary>Creates a match with a worm, a flame and a toad between the two sides.</summary>
    private static TestMatch Build()
    {
        var match = new TestMatch().Add(-500, 0, 1, 250).Add(500, 0, 2, 20);
        var environment = match.map.environment;
        // The army has 200 soldiers, so the toad can't get full and explode during the
        // measurement.
        environment.toad = new() { isEnabled = true, maxUnits = 1000 };
        match.map.zones.list.Add(new() { zoneType = ZoneType.Toad, points = [new(-300, -200), new(300, -200), new(300, 200), new(-300, 200)] });
        var flame = TestSkill.Card(new SkillUnitsFilter { inRange = 60 }, duration: 600,
            new UnitsKill { maxKills = -1 }).skillDescription!.skillResource;
        environment.skillPairs = [new() { skillType = SkillType.MovingFlame, skillDataResource = flame }];
        environment.autoSkills.skillSplines =
        [
            new() { skillType = SkillType.MovingFlame, emitPeriod = 0, loop = true, points = [new(100, -300), new(200, 300), new(300, 0)] },
            new() { skillType = SkillType.SkillSlot1, loop = true, points = [new(-100, -300), new(0, 300), new(-300, 0)] },
        ];
        // The worm comes out after one second and then stays for 60, which keeps it crawling
        // through all rounds.
        WormConfig.Interval[] soon = [new() { minValue = 1, maxValue = 1 }], late = [new() { minValue = 60, maxValue = 60 }];
        environment.worms = new()
        {
            wormConfigs = [new()
            {
                splines = [SkillType.SkillSlot1], undergroundCycles = soon, onTheGroundCycles = late, spawnArmyCycles = soon,
                wormInfo = new() { tailData = [new() { scale = 1 }, new() { shift = 50, scale = 1 }] },
            }],
        };
        return match;
    }
}
