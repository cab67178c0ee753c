/*
 * Tests that skills which the map casts by itself, here a deadly flame, appear on time, follow
 * their paths and obey the map's script. Build puts the paths made by Way into the map before the
 * match is loaded, and Places then reads from the running battle where the flames are. A flame
 * moves 100 units a second, so the times and places that the tests expect follow from the lengths
 * of the paths.
 */
using KX;
using Simulation.Tests.Battles.Skills;
using VL2.Database.AI.Actions;
using VL2.Database.AI.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using static Simulation.Tests.Battles.TestMarch;
using static VL2.Database.AI.TriggerInfo;
using static VL2.Database.Map.AutoSkills;
using static VL2.Database.Map.AutoSkills.SkillSpline;

namespace Simulation.Tests.Battles.Creatures;

public class AutoSkillsTests
{
    /// <summary>A path straight up through the centre, which takes 6 seconds.</summary>
    private static readonly Vector2[] up = [new(0, -300), new(0, 300)];

    [Fact]
    public void FlameReappearsPeriodicallyAndKillsUnits()
    {
        // Flames start at 1 and 5 seconds. At 4.1 seconds the first has gone 310 units, from -300
        // to 10; at 5.6 both are on the path; at 7.6 only the second is left.
        var battle = Build(new(), Way(up, emitPeriod: 4, first: 1)).Load();
        Advance(battle, 0.9f);
        Assert.Empty(Places(battle));
        Advance(battle, 3.2f);
        Assert.InRange(Assert.Single(Places(battle)).y, 0, 20);
        Advance(battle, 1.5f);
        Assert.Equal(2, Places(battle).Count);
        Advance(battle, 2);
        Assert.Single(Places(battle)); // the first flame has reached the end of its path
        var group = Send(battle, 40);
        battle.RunUntil(() => group.values.deadCount > 0);
        // The flame kills within 60 units and stays at x = 0, so this leaves 10 units to spare.
        Assert.All(Units(group).Where(unit => unit.values.isDead), unit => Assert.InRange(unit.position.x, -70, 70));
    }

    [Fact]
    public void AutoSkillWithoutEmitPeriodLoopsForever()
    {
        var battle = Build(new(), Way([new(0, 0), new(200, 0), new(200, 200), new(0, 200)], emitPeriod: 0, first: 0, isLoop: true)).Load();
        Advance(battle, 60);
        var place = Assert.Single(Places(battle));
        // One round takes the length of the path divided by the speed of 100. The extra 0.02
        // seconds are worth about 2 units, which the tolerance of 4 allows.
        Advance(battle, battle.environment.autoSkills.skills[0].legs[0].way.length / 100 + 0.02f);
        Assert.Equal(0, Vector2.Distance(place, Places(battle)[0]), 4f);
    }

    [Fact]
    public void AutoSkillWithSinglePointStaysInPlace()
    {
        var battle = Build(new(), Way([new(0, 100)], emitPeriod: 0, first: 1)).Load();
        Advance(battle, 60);
        Assert.Equal(new Vector2(0, 100), Assert.Single(Places(battle)));
    }

    /// <summary>Players see a warning where a flame will appear. There is one every 4 seconds.</summary>
    [Theory]
    [InlineData(0, 4)]
    [InlineData(1.5f, 2.5f)]
    [InlineData(4.5f, 3.5f)]
    public void TheTimeOfTheNextFlameIsKnown(float time, float left)
    {
        var battle = Build(new(), Way(up, emitPeriod: 4, first: 1)).Load();
        Advance(battle, time);
        // 300 is the distance to the middle of the path, which a flame reaches 3 seconds after it
        // appears. Flames pass there at 4 and 8 seconds, so at 4.5 seconds 3.5 are left.
        Assert.Equal(left, battle.environment.autoSkills.GetTimeUntil(battle.environment.autoSkills.skills[0], 300), 0.1f);
    }

    [Fact]
    public void MapScriptStartsAndRemovesAutoSkills()
    {
        var match = Build(new(), Way(up, emitPeriod: 4, first: 1));
        match.map.bot.triggerInfo = new()
        {
            groups = [new() { elements = [WhenTaken(0, new() { removeAll = true }),
            WhenTaken(2, new() { autoSkillsToActivate = [SkillType.MovingFlame] })] }]
        };
        var battle = match.Load();
        Advance(battle, 2);
        Assert.Single(Places(battle));
        battle.Take(0, player: 1);
        // Without the script another flame would appear at 5 seconds and still be flying at 7,
        // when this ends. An empty map therefore shows that new flames are stopped too.
        Advance(battle, 5);
        Assert.Empty(Places(battle));
        battle.Take(2, player: 1);
        Advance(battle, 1.5f);
        Assert.Single(Places(battle));

        static TriggerElement WhenTaken(int point, ActionAutoSkills action)
            => new() { conditions = [new ConditionPointCaptured { index = point }], actions = [action] };
    }

    /// <summary>The flame enters the second path at its middle point, and continues from there to its end.</summary>
    [Fact]
    public void MultiSplineSkillFollowsItsPathsInOrder()
    {
        var match = Build(new(), new() { points = [.. up] }, new() { points = [new(400, -300), new(400, 0), new(400, 300)] });
        match.map.environment.autoSkills.multiSplineSkills = [new()
        {
            skillType = SkillType.MovingFlame, order = [new() { splineIndex = 0 }, new() { splineIndex = 1, startPointIndex = 1 }],
        }];
        var battle = match.Load();
        List<Vector2> path = [];
        for (var i = 0; i < 500; i++)
        {
            battle.AdvanceTick();
            path.AddRange(Places(battle));
        }
        Assert.Contains(path, place => place is { x: 0, y: > 290 });
        Assert.Contains(path, place => place is { x: > 150 and < 250 });
        Assert.DoesNotContain(path, place => place is { x: 400, y: < 0 });
        Assert.Contains(path, place => place is { x: 400, y: > 290 });
        // Small steps prove that the flame also crosses the gap between the two paths without a
        // jump. This needs a single flame at a time, because the list mixes the places of all
        // flames.
        Assert.All(path.Zip(path.Skip(1)), step => Assert.InRange(Vector2.Distance(step.First, step.Second), 0, 3.5f));
    }

    /// <summary>An army that is sent only after this check loses nobody, and doesn't have to wait for ever.</summary>
    [Fact]
    public void ArmySentAfterDangerCheckMeetsNoFlame()
    {
        var waited = 0;
        // Seven starts from 0 to 12 seconds spread over the period of 14, so armies become ready
        // both before and after a flame passes.
        for (var start = 0f; start < 14; start += 2)
        {
            var battle = Build(new(), Way(up, emitPeriod: 14, first: 5)).Load();
            Advance(battle, start);
            while (battle.environment.dangers.IsAhead(Point(battle, 0), Point(battle, 1), 10))
            {
                Advance(battle, 0.5f);
                waited++;
            }
            var group = Send(battle, 10);
            for (var i = 0; i < 300; i++)
            {
                battle.AdvanceTick();
                Assert.Equal(0, group.values.deadCount);
            }
        }
        // Counts half seconds over all starts: too few would mean that the check hardly warns, too
        // many that it holds armies back needlessly.
        Assert.InRange(waited, 5, 60);
    }

    [Fact]
    public void FlamesAreInSyncOnAllMachines()
        => Assert.Null(new SyncCheck(host => Build(new() { host = host, isMultiplayer = true }, Way(up, emitPeriod: 2, first: 1)).Create(), seed: 5,
            ticks: 1200).FindDifference());

    private static SkillSpline Way(Vector2[] points, float emitPeriod, float first, bool isLoop = false)
        => new() { skillType = SkillType.MovingFlame, points = [.. points], emitPeriod = emitPeriod, firstEmissionCooldown = first, loop = isLoop };

    /// <summary>
    /// Buildings 0 and 1 lie on either side of x = 0, so soldiers sent between them have to cross
    /// the flame's usual path. The flame lasts 600 seconds, longer than any of these tests.
    /// </summary>
    private static TestMatch Build(TestMatch match, params SkillSpline[] ways)
    {
        match.Add(-500, 0, 1, 50).Add(500, 0, 2, 20).Add(-500, 400, 1, 20);
        match.map.environment.autoSkills.skillSplines = [.. ways];
        var flame = TestSkill.Card(new SkillUnitsFilter { inRange = 60 }, duration: 600,
            new UnitsKill { maxKills = -1 }).skillDescription!.skillResource;
        match.map.environment.skillPairs = [new() { skillType = SkillType.MovingFlame, skillDataResource = flame }];
        return match;
    }

    /// <summary>
    /// Takes the elements of all skills whatever their type, so it gives flames only while nothing
    /// else is cast. Completed elements may still be listed and are left out.
    /// </summary>
    private static List<Vector2> Places(Battle battle)
    {
        List<Vector2> places = [];
        foreach (var item in battle.skills.items)
            foreach (var element in item.elements)
                if (!element.values.isComplete) places.Add(element.position);
        return places;
    }
}
