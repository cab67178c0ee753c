/*
 * Checks the moving and standing objects that skills place on the map, without casting a skill.
 * The tests add objects directly and let the battle run tick by tick, while the battle calls back
 * into a RecordingEffect that writes each event down with its tick. The expected texts therefore
 * fix both the order and the exact time of the calls. The recorder is not part of the saved battle
 * state, so its lists keep growing after a rollback.
 */
using KX;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Environment;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

public class SkillObjectTests
{
    private readonly RecordingEffect effect = new();
    private readonly Battle battle;
    private readonly Player player;

    public SkillObjectTests()
    {
        // xUnit creates a new instance of the class for each test case, so the battle and the
        // recorded events start fresh each time.
        battle = Create(setUp: match => match.skills = [TestSkill.Card(new SkillPositionFilter(), 1, effect)]);
        player = battle.players.players[0];
    }

    /// <summary>A tick is 0.033 s long, and moves the wave by 13.2.</summary>
    [Fact]
    public void SplineWalkerFollowsItsLaneAndChecksPeriodically()
    {
        var route = battle.routes.Find(Point(battle, 1), Point(battle, 0), out var direction)!;
        battle.environment.skillObjects.AddSplineWalker(effect, player, route, direction, lane: 1);
        battle.Run(31);
        var wave = Assert.Single(battle.environment.skillObjects.GetSkillObjects());
        // The wave starts at x = 400 and has gone 31 * 13.2 = 409.2, so it is at about -9.
        Assert.Equal(400 - 31 * 13.2f, wave.position.x, 5f);
        Assert.Equal(13.2f, wave.prevPosition.x - wave.position.x, 0.5f);
        battle.Run(100);
        // A check is due every 0.5 / 0.033 = 15.15 ticks, and the remainder is carried over:
        // 15.15, 30.3, 45.45 and 60.6 round up to 16, 31, 46 and 61. The way of 800 takes 60.6
        // ticks, so the last check and the arrival share a tick, with the check first.
        Assert.Equal(["looks at 16", "looks at 31", "looks at 46", "looks at 61", "arrives at 61"], effect.events);
        Assert.Empty(battle.environment.skillObjects.GetSkillObjects());
    }

    /// <summary>
    /// From -100 the way is 400, or 30.3 ticks, so the walker arrives at 31. A delay of 0.1 seconds
    /// costs four more ticks. A walker that starts at its building arrives in the first tick, even
    /// with a delay.
    /// </summary>
    [Theory]
    [InlineData(-500, 0, 1)]
    [InlineData(-500, 0.1f, 1)]
    [InlineData(-100, 0, 31)]
    [InlineData(-100, 0.1f, 35)]
    public void LineWalkerWaitsAndGoesStraightToItsBuilding(float start, float delay, int arrival)
    {
        battle.environment.skillObjects.AddLineWalker(effect, player, new(start, 0), Point(battle, 0), delay);
        battle.Run(100);
        Assert.Equal([$"reaches 0 at {arrival}"], effect.events);
    }

    /// <summary>The mine checks for enemies every half second.</summary>
    [Theory]
    [InlineData(0, new[] { "looks around at 16", "looks around at 32", "goes off at 46" })]
    [InlineData(2, new[] { "looks around at 16", "looks around at 32" })]
    public void StandingObjectStaysUntilTriggeredOrExpired(int fuse, string[] expected)
    {
        effect.fuse = fuse;
        battle.environment.skillObjects.AddStandingObject(effect, player, new Vector2(5, 5), lifetime: 1.5f);
        battle.Run(10);
        Assert.Equal(new(5, 5), Assert.Single(battle.environment.skillObjects.GetSkillObjects()).position);
        battle.Run(100);
        // Unlike the wave, the mine starts its cooldown anew after each check, hence 16 and 32. It
        // expires at 1.5 / 0.033 = 45.45, so at 46, before a third check. If the fuse triggers it
        // at 32, it vanishes without going off.
        Assert.Equal(expected, effect.events);
        Assert.Empty(battle.environment.skillObjects.GetSkillObjects());
    }

    /// <summary>Each wave has its own random numbers, so the two behave differently, but must repeat exactly after a rollback.</summary>
    [Fact]
    public void SkillObjectsRepeatExactlyAfterARollback()
    {
        var route = battle.routes.Find(Point(battle, 1), Point(battle, 0), out var direction)!;
        for (var lane = 0; lane < 2; lane++) battle.environment.skillObjects.AddSplineWalker(effect, player, route, direction, lane);
        battle.environment.skillObjects.AddLineWalker(effect, player, new(-100, 0), Point(battle, 0));
        battle.environment.skillObjects.AddStandingObject(effect, player, new Vector2(5, 5), lifetime: 1.5f);
        // Both waves have made their first check at tick 16, so the saved state already contains
        // sums that a rollback has to bring back.
        battle.Run(20);
        var before = battle.SaveState();
        var (known, met) = (effect.events.Count, effect.met);
        battle.Run(100);
        battle.RestoreState(before);
        battle.Run(100);
        var later = effect.events[known..];
        // The events since the save consist of two runs of 100 ticks, so the first half must equal
        // the second.
        Assert.Equal(later[..(later.Count / 2)], later[(later.Count / 2)..]);
        // Two waves arrive in each run, which makes four sums. The list is the one that the effect
        // fills, so it includes both runs.
        Assert.Equal([met[0], met[1], met[0], met[1]], met);
        Assert.NotEqual(met[0], met[1]);
    }

    [Fact]
    public void SkillObjectsWithoutVelocityDisappear()
    {
        // Without velocity neither object could ever arrive, so both must be removed within the
        // first tick.
        effect.velocity = 0;
        battle.environment.skillObjects.AddSplineWalker(effect, player, battle.routes.Find(Point(battle, 1), Point(battle, 0), out var direction)!,
            direction, 0);
        battle.environment.skillObjects.AddLineWalker(effect, player, default, Point(battle, 0));
        battle.Run(1);
        Assert.Empty(battle.environment.skillObjects.GetSkillObjects());
    }

    /// <summary>An effect that records the events of its objects.</summary>
    private sealed class RecordingEffect : SkillPlaceHolderModificatorInfoBase, ISplineWalkerHandler, ILineWalkerHandler, IStandingObjectHandler
    {
        public readonly List<string> events = [];

        /// <summary>The sum that each wave has collected on its way.</summary>
        public readonly List<float> met = [];

        public float velocity { get; set; } = 400;

        /// <summary>The number of checks after which a mine explodes; 0 for never.</summary>
        public int fuse { get; set; }

        public float testPeriod => 0.5f;

        public float collisionCheckCooldown => 0.5f;

        /// <summary>
        /// No test here casts the card, so the effect never needs a modificator.
        /// </summary>
        public override ModificatorBase Create() => throw new NotSupportedException();

        public void HandleWalker(Battle battle, ref SplineWalker walker)
        {
            // The walker is passed by reference, so the sum stays with the object in the battle
            // and not with this recorder.
            walker.affectedUnitsAccumulator += (float)walker.random.NextDouble();
            // The battle's tick is still that of the previous step during the call, so one is
            // added to count from 1.
            events.Add($"looks at {battle.tick + 1}");
        }

        public void OnWalkerFinished(Battle battle, in SplineWalker walker)
        {
            met.Add(walker.affectedUnitsAccumulator);
            events.Add($"arrives at {battle.tick + 1}");
        }

        public void OnWalkerFinished(Battle battle, in LineWalker walker) => events.Add($"reaches {walker.targetPointIndex} at {battle.tick + 1}");

        public bool OnAdvanceTickTrigger(Battle battle, in StandingObject thing)
        {
            events.Add($"looks around at {battle.tick + 1}");
            // A fuse of 0 becomes negative at the first check and never gets back to 0, so such a
            // mine is not triggered. The fuse isn't restored by a rollback either.
            return --fuse == 0;
        }

        /// <summary>
        /// This is called when the lifetime runs out, not when the check above returns true.
        /// </summary>
        public void OnSelfDestruction(Battle battle, in StandingObject thing) => events.Add($"goes off at {battle.tick + 1}");
    }
}
