/*
 * Tests the worm that comes out of the ground in turns to crawl along a path and eat soldiers, or
 * to release an army of its own. Build gives it a straight path across the road between two
 * houses, with fixed durations, so that its next state is known. The tests wait for a state, then
 * send soldiers or change values, and check who dies, turns back or slows down. WormArmy is also
 * used on its own, to see where an army may appear.
 */
using KX;
using Simulation.Tests.Battles.Skills;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.Scripts;
using static Simulation.Tests.Battles.TestMarch;
using static VL2.Database.Map.AutoSkills.SkillSpline;
using static VL2.Database.RaceInfo;

namespace Simulation.Tests.Battles.Creatures;

public class WormTests
{
    [Fact]
    public void WormWarnsBeforeItEmergesAndEatsUnitsOnItsPath()
    {
        var battle = CreateWorm();
        var worm = battle.environment.worm!;
        // The worm stays underground for one second and then warns for two, so at 1.1 seconds the
        // warning has just begun.
        Advance(battle, 1.1f);
        Assert.Equal(WormState.AwaitingExit, worm.values.currentState);
        Assert.Equal(0, worm.exit.x, 1f);
        var group = Send(battle, 40);
        // The states from OnTheGroundNoUnits on are those in which the worm is out, so this
        // depends on the order of the enum.
        battle.RunUntil(() => worm.values.currentState >= WormState.OnTheGroundNoUnits);
        Assert.Equal(0, group.values.deadCount);
        battle.RunUntil(() => group.values.deadCount > 0);
        Assert.All(Units(group).Where(unit => unit.values.isDead), unit => Assert.InRange(unit.position.x, -90, 90));
        battle.RunUntil(() => worm.values.currentState == WormState.Underground);
        var fallen = battle.players.players[0].stats.Get(PlayerStatistic.Key.UnitsKilledByBoss);
        // The state changes to Underground before the whole body has disappeared, so the end of
        // the body is awaited separately.
        battle.RunUntil(() => !worm.values.body.isOut);
        Assert.InRange(fallen, 5, 40);
    }

    /// <summary>Wherever the worm appears, it must never crawl beyond the end of its path.</summary>
    [Fact]
    public void WormIsUndergroundBeforeItsPathEnds()
    {
        // 60 seconds are more than the path allows, so the worm has to leave because of the path's
        // end and not because its time is up.
        var battle = CreateWorm(crawling: 60);
        var body = battle.environment.worm!.body;
        for (var i = 0; i < 4000; i++)
        {
            battle.AdvanceTick();
            if (battle.environment.worm.values.body.isOut)
                Assert.True(body.isHeadUnderground || battle.environment.worm.values.body.crawled < body.longestWay);
        }
    }

    [Fact]
    public void WormReleasesArmyEverySecondTime()
    {
        var battle = CreateWorm();
        var worm = battle.environment.worm!;
        // The first time it comes out to crawl, so the army comes with the second. After that army
        // is gone, the third time must be for crawling again.
        battle.RunUntil(() => worm.values.currentState == WormState.SpawnArmy);
        battle.RunUntil(() => worm.values.currentState == WormState.Underground);
        var army = Groups(battle).Single(group => group.HasFlag(UnitGroup.GroupFlags.IsMinion));
        // The army belongs to the neutral player, and 12 is the size set in spawnArmyCycles.
        Assert.Equal((battle.players.neutral, 12), (army.owner, army.countWithoutDead));
        Assert.All(battle.gameplay.points,
            point => Assert.True(Vector2.Distance(point.position, worm.values.army.position) >= worm.info.minDistanceToBuilding));
        battle.RunUntil(() => army.values.count == 0);
        battle.RunUntil(() => worm.values.currentState == WormState.OnTheGroundNoUnits);
    }

    /// <summary>The first player has the buildings 0 and 2, which are too close to each other. The second player has 1, and 3 is neutral.</summary>
    [Theory]
    [InlineData(null, false, "0-1 0-3 1-2 1-3 2-3")]
    [InlineData(null, true, "0-3 1-2 1-3 2-3")]
    [InlineData(PlayerColor.Player1, false, "0-1 0-3 1-2 2-3")]
    [InlineData(PlayerColor.Player2, false, "0-1 1-2 1-3")]
    public void WormArmyAppearsOnEveryOpenRouteToTargetPlayers(PlayerColor? wanted, bool hasWall, string roads)
    {
        var match = Build(new(), crawling: 8).Add(0, -500, 0, 5);
        if (hasWall) match.AddWall(0, 0, hp: 10);
        var config = match.map.environment.worms!.wormConfigs[0];
        // Buildings 0 and 2 are 400 apart, so even the middle of their road is only 200 from both.
        // That is less than 220, which is why 0-2 is missing from all expected lists.
        config.wormInfo!.minDistanceToBuilding = 220;
        config.targetPlayers = wanted is { } color ? [new() { color = color }] : null;
        var worm = match.Load().environment.worm!;
        var army = new WormArmy(worm);
        // The exit is chosen at random, so many tries are needed to see every possible road. Each
        // try is evaluated before the next one overwrites the route. A failed search gives a lone
        // dash, which would make the comparison fail.
        var found = Enumerable.Range(0, 200).Select(_ => army.FindExit() ? worm.battle.routes.GetByIndex(worm.values.army.route) : null);
        Assert.Equal(roads, string.Join(' ', found.Select(road => $"{road?.fromPoint.index}-{road?.toPoint.index}").Distinct().Order()));
    }

    /// <summary>An army also turns back if the worm only raises its head to release its own army.</summary>
    [Fact]
    public void ArmiesTurnBackFromTheWorm()
    {
        // The range covers the whole map, so the group is frightened wherever it is.
        var fright = TestSkill.Card(new SkillUnitsFilter { inRange = 2000 }, duration: 600, new UnitsWormReverse()).skillDescription!.skillResource!;
        var battle = CreateWorm(reverseSkill: fright);
        var worm = battle.environment.worm!;
        // Skips the first time, when the worm crawls, so that the next warning announces the army.
        battle.RunUntil(() => worm.values.currentState == WormState.Underground && worm.values.isArmyNext);
        battle.RunUntil(() => worm.values.currentState == WormState.AwaitingExit);
        var group = Send(battle, 10);
        battle.RunUntil(() => worm.values.currentState == WormState.SpawnArmy);
        Advance(battle, 0.2f);
        Assert.All(Units(group), unit => Assert.NotEqual(0, unit.values.lastReverseSkillId));
    }

    [Fact]
    public void WormSlimeHalvesUnitSpeed()
    {
        var battle = CreateWorm(crawling: 60);
        // A reference is needed because adding a piece changes the head of the worm's own list;
        // with a copy the worm wouldn't know about the piece.
        ref var slime = ref battle.environment.worm!.values.slime;
        var group = Send(battle, 1);
        Advance(battle, 1);
        var unit = Units(group)[0];
        var pieces = battle.currentState.wormSlime;
        pieces[pieces.Add(ref slime)] = new() { position = unit.position, timer = 9 };
        var before = unit.values.currentDistance;
        battle.AdvanceTick();
        var speed = unit.values.currentDistance - before;
        battle.AdvanceTick();
        // The soldier still covers the full distance in the first tick after the slime appears,
        // and half of it in the second. Subtracting the first step leaves only the second one.
        Assert.Equal(speed / 2, unit.values.currentDistance - before - speed, 0.01f);
    }

    /// <summary>Computer players predict where the worm will be. On custom maps it can be extremely thin.</summary>
    [Fact]
    public void ThePositionOfAThinWormIsPredicted()
    {
        var battle = CreateWorm(crawling: 60);
        battle.environment.worm!.info.traceWidth = 0;
        // There is nothing to assert afterwards: the test is passed once the danger check has seen
        // the worm on the road.
        battle.RunUntil(() => battle.environment.dangers.IsAhead(Point(battle, 0), Point(battle, 1), count: 100));
    }

    [Fact]
    public void WormIsInSyncOnAllMachines()
        => Assert.Null(new SyncCheck(host => Build(new() { host = host, isMultiplayer = true }, crawling: 4).Create(), seed: 6,
            ticks: 1500).FindDifference());

    private static Battle CreateWorm(float crawling = 8, SkillData? reverseSkill = null) => Build(new(), crawling, reverseSkill).Load();

    /// <summary>Creates a match in which a worm crawls up and down between the two sides.</summary>
    private static TestMatch Build(TestMatch match, float crawling, SkillData? reverseSkill = null)
    {
        match.Add(-500, 0, 1, 50).Add(500, 0, 2, 20).Add(-500, 400, 1, 20);
        var environment = match.map.environment;
        // The path is 1200 units long and crosses the road between buildings 0 and 1 at its
        // middle.
        environment.autoSkills.skillSplines = [new() { skillType = SkillType.SkillSlot1, points = [new(0, -600), new(0, 0), new(0, 600)] }];
        // Equal minimum and maximum values leave nothing to chance: one second underground, the
        // given time on the ground and 12 soldiers in an army.
        environment.worms = new()
        {
            wormConfigs = [new()
            {
                wormInfo = new()
                {
                    warningDuration = 2, reverseSkill = reverseSkill,
                    tailData = [new() { scale = 1 }, new() { shift = 50, scale = 1 }, new() { shift = 50, scale = 1 }],
                },
                splines = [SkillType.SkillSlot1],
                undergroundCycles = [new() { minValue = 1, maxValue = 1 }],
                onTheGroundCycles = [new() { minValue = crawling, maxValue = crawling }],
                spawnArmyCycles = [new() { minValue = 12, maxValue = 12 }],
            }],
        };
        return match;
    }
}
