using Simulation.Tests.Battles.Rules;
using Simulation.Tests.Battles.Skills;
using VL2.Database;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers;

namespace Simulation.Tests.Battles;

public class OutmapUnitsTests
{
    private const int TicksOfASecond = TestBattle.TicksOfASecond;

    /// <summary>A match in which the first player has a village, and the second only a place outside the map.</summary>
    internal static TestMatch Raid(float repeat, params (float time, int count)[] armies)
    {
        var match = new TestMatch().Add(-300, 0, 1, 500).Add(1500, 0, 2, 10);
        match.map.environment.outmapUnits.defaultItem = Schedule(repeat, armies);
        return match;
    }

    /// <summary>Clones of an army from outside walk back to its origin, where no fight is possible.</summary>
    [Fact]
    public void UnitsThatLeaveTheMapDisappear()
    {
        var match = Raid(5, (0, 5));
        match.skills = [TestSkill.Card(new SkillUnitsFilter(), 1, new UnitsClone { appearDuration = 0.1f })];
        var battle = match.Load();
        battle.Run(TicksOfASecond);
        TestSkill.Cast(battle.Me(), default);
        battle.Run(2);
        var away = battle.gameplay.outmapPoints[0];
        Assert.Contains(GetGoals(battle), goal => goal == away);
        battle.RunUntil(() => !GetGoals(battle).Contains(away));
        Assert.Equal(10, away.garrison.value);
    }

    private static List<PointInfo> GetGoals(Battle battle)
    {
        List<PointInfo> goals = [];
        foreach (var group in battle.units.groups) goals.Add(group.toPoint);
        return goals;
    }

    private static OutmapUnits.ComplexityItem Schedule(float repeat, params (float time, int count)[] armies) => new()
    {
        timerRepeatDuration = repeat,
        sourcePointsIndexFrom = 1,
        moveActions = [.. armies.Select(army => new OutmapUnits.MoveAction { time = army.time, from = 1, to = 0, count = army.count })],
    };

    /// <summary>All armies: the number of units that were ordered, and how many of them have already left.</summary>
    private static (int count, int left)[] GetArmies(Battle battle)
    {
        List<(int, int)> armies = [];
        foreach (var group in battle.units.groups) armies.Add((group.values.needCount, group.values.spawnedCount));
        return [.. armies];
    }

    [Fact]
    public void ArmiesLeaveOnScheduleRegardlessOfGarrison()
    {
        var battle = Raid(-1, (4, 30), (0, 20)).Load();
        battle.Run(3 * TicksOfASecond);
        Assert.Equal([(20, 20)], GetArmies(battle));
        battle.Run(5 * TicksOfASecond);
        Assert.Equal([(20, 20), (30, 30)], GetArmies(battle));
    }

    [Fact]
    public void ASecondArmyThatFollowsAtOnceJoinsTheFirst()
    {
        var battle = Raid(-1, (0, 100), (0.1f, 50)).Load();
        battle.Run(TicksOfASecond);
        Assert.Equal(150, GetArmies(battle).Sum(army => army.count));
    }

    /// <summary>A player who only owns places outside the map stays in the match as long as armies come from there or are alive.</summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(10)]
    public void OwnerOfOutmapPointsLosesWithLastArmy(float repeat)
    {
        var battle = Raid(repeat, (0, 10), (8, 10)).Load();
        battle.Run(7 * TicksOfASecond);
        Assert.False(battle.players.players[1].values.ended);
        battle.RunUntil(() => battle.players.players[0].values.winner);
        battle.AssertWinners(0);
        Assert.Equal(battle.players.neutral, battle.gameplay.outmapPoints[0].owner);
        Assert.InRange(battle.tick, 8 * TicksOfASecond, 60 * TicksOfASecond);
    }

    /// <summary>The sender would give up at any moment, but nobody wants to wait for an army that goes home before it has fought.</summary>
    [Fact]
    public void AComputerPlayerGivesUpOnlyAfterItsLastArmyHasFought()
    {
        var match = new TestMatch().Add(-300, 0, 2, 500).Add(300, 0, 1, 5).Add(1500, 0, 1, 10);
        match.map.environment.outmapUnits.defaultItem = new()
        {
            timerRepeatDuration = -1, sourcePointsIndexFrom = 2, moveActions = [new() { time = 4, from = 2, to = 0, count = 30 }],
        };
        var battle = AI.TestBots.Start(match, new AI6ComplexityInfo
        {
            worth = AI.TestBots.worth, shared = new() { minDelay = 1000, maxDelay = 1000 },
            defeatConditions = [new() { timeToCheck = 0.1f, chance = 100, conditions = [] }],
        });
        var sender = battle.players.players[0];
        battle.RunUntil(() => sender.values.dead);
        Assert.True(battle.environment.outmapUnits.values.isComplete);
        Assert.Empty(GetArmies(battle));
        Assert.True(battle.gameplay.points[0].garrison.value < 500);
    }

    /// <summary>The last army can reach a building that an earlier one has captured.</summary>
    [Fact]
    public void RecapturingTheLastArmysBuildingWins()
    {
        var match = new TestMatch().Add(-300, 0, 1, 500).Add(300, 0, 2, 5).Add(1500, 0, 2, 10);
        match.map.environment.outmapUnits.defaultItem = new()
        {
            timerRepeatDuration = -1, sourcePointsIndexFrom = 2, moveActions = [new() { from = 2, to = 1, count = 30 }],
        };
        var battle = match.Load();
        var taken = battle.gameplay.points[1];
        battle.RunUntil(() => taken.garrison.value >= 35);
        battle.Run(TicksOfASecond);
        Assert.False(battle.players.players[1].values.ended);
        battle.Me().MoveUnits([battle.gameplay.points[0]], taken, 1);
        battle.RunUntil(() => battle.players.players[0].values.winner);
        battle.AssertWinners(0);
    }

    [Fact]
    public void AScheduleThatBeginsAnewSendsItsArmiesAgain()
    {
        var battle = Raid(5, (1, 10)).Load();
        battle.Run(TicksOfASecond / 2);
        Assert.Empty(GetArmies(battle));
        battle.Run(12 * TicksOfASecond);
        Assert.Equal([10, 10, 10], GetArmies(battle).Select(army => army.count));
    }

    /// <summary>Players are warned before each army.</summary>
    [Theory]
    [InlineData(5, 3)]
    [InlineData(-1, float.PositiveInfinity)]
    public void TheTimeOfTheNextArmyIsKnown(float repeat, float left)
    {
        var battle = Raid(repeat, (1, 10)).Load();
        Assert.Equal(1, battle.environment.outmapUnits.GetTimeLeft(0), 0.05f);
        battle.Run(3 * TicksOfASecond);
        Assert.Equal(left, battle.environment.outmapUnits.GetTimeLeft(0), 0.1f);
    }

    [Theory]
    [InlineData(AIComplexity.Easy, 5)]
    [InlineData(AIComplexity.Hard, 7)]
    public void EachDifficultyCanHaveItsOwnArmies(AIComplexity complexity, int count)
    {
        var match = Raid(-1, (0, 5));
        match.map.environment.outmapUnits.items = [Schedule(-1, (0, 7))];
        match.map.environment.outmapUnits.items[0].complexity = AIComplexity.Hard;
        foreach (var point in match.map.points.list) point.values = [.. Enumerable.Repeat(point.values[0], 4)];
        var setup = match.CreateSetup();
        setup.matchingParameters.aiComplexity = complexity;
        var battle = new Battle(setup, new());
        battle.Load();
        battle.Start();
        battle.Run(2);
        Assert.Equal(count, Assert.Single(GetArmies(battle)).count);
    }
}
