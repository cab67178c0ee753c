using KX;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Environment;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

public class SkillObjectTests
{
    private readonly Thrower effect = new();
    private readonly Battle battle;
    private readonly Player player;

    public SkillObjectTests()
    {
        battle = Create(setUp: match => match.skills = [TestSkill.Card(new SkillPositionFilter(), 1, effect)]);
        player = battle.players.players[0];
    }

    /// <summary>Ticks are 0.033 s long, and each takes it 13.2 far.</summary>
    [Fact]
    public void AWaveRunsAlongItsLaneAndLooksAroundInARhythm()
    {
        var route = battle.routes.Find(Point(battle, 1), Point(battle, 0), out var direction)!;
        battle.environment.AddSplineWalker(effect, player, route, direction, lane: 1);
        battle.Run(31);
        var wave = Assert.Single(battle.environment.GetSkillObjects());
        Assert.Equal(400 - 31 * 13.2f, wave.position.x, 5f);
        Assert.Equal(13.2f, wave.prevPosition.x - wave.position.x, 0.5f);
        battle.Run(100);
        Assert.Equal(["looks at 16", "looks at 31", "looks at 46", "looks at 61", "arrives at 61"], effect.events);
        Assert.Empty(battle.environment.GetSkillObjects());
    }

    [Theory]
    [InlineData(-500, 0, 1)]
    [InlineData(-500, 0.1f, 1)]
    [InlineData(-100, 0, 31)]
    [InlineData(-100, 0.1f, 35)]
    public void AGhostWaitsAndThenGoesStraightToItsBuilding(float start, float delay, int arrival)
    {
        battle.environment.AddLineWalker(effect, player, new(start, 0), Point(battle, 0), delay);
        battle.Run(100);
        Assert.Equal([$"reaches 0 at {arrival}"], effect.events);
    }

    [Fact]
    public void AMineLiesThereUntilItHasGoneOffAlsoAfterAReturnInTime()
    {
        battle.environment.AddStandingObject(effect, player, new Vector2(5, 5), checkCooldown: 0, lifetime: 1);
        battle.Run(10);
        var before = battle.SaveState();
        battle.Run(30);
        battle.RestoreState(before);
        Assert.Equal(new(5, 5), Assert.Single(battle.environment.GetSkillObjects()).position);
        battle.Run(30);
        Assert.Equal(["goes off at 31", "goes off at 31"], effect.events);
    }

    /// <summary>Writes down what becomes of its things.</summary>
    private sealed class Thrower : SkillPlaceHolderModificatorInfoBase, ISplineWalkerHandler, ILineWalkerHandler, IStandingObjectHandler
    {
        public readonly List<string> events = [];

        float ISplineWalkerHandler.velocity => 400;

        float ISplineWalkerHandler.testPeriod => 0.5f;

        float ILineWalkerHandler.velocity => 400;

        public override ModificatorBase Create() => throw new NotSupportedException();

        public void HandleWalker(Battle battle, ref SplineWalker walker) => events.Add($"looks at {battle.tick + 1}");

        public void OnWalkerFinished(Battle battle, in SplineWalker walker) => events.Add($"arrives at {battle.tick + 1}");

        public void OnWalkerFinished(Battle battle, in LineWalker walker) => events.Add($"reaches {walker.targetPointIndex} at {battle.tick + 1}");

        public bool OnAdvanceTickTrigger(Battle battle, ref StandingObject thing, float deltaTime) => (thing.selfDestructionTimeout -= deltaTime) <= 0;

        public void OnStandingObjectFinished(Battle battle, in StandingObject thing) => events.Add($"goes off at {battle.tick + 1}");
    }
}
