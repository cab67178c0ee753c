using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Mods;

namespace Simulation.Tests.Battles;

public class WinningTests
{
    private const int TicksOfASecond = 31;

    [Fact]
    public void WhoeverHasNothingLeftLosesAndTheLastOneWins()
    {
        var battle = new TestMatch { playersCount = 3 }.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Add(0, 600, 3, 10).Load();
        Run(battle, 1);
        Take(battle, 1, 0);
        Run(battle, 2);
        Assert.Equal([false, true, false], battle.players.players.Select(player => player.values.dead));
        Assert.True(battle.gameMod.values.isActive);

        Take(battle, 2, 0);
        Run(battle, TicksOfASecond + 2);
        AssertWinners(battle, 0);
    }

    [Fact]
    public void ATeamIsInAsLongAsOneOfItIsAndOfThreeTeamsTheLastWins()
    {
        var match = new TestMatch { playersCount = 4, mode = Mode.COOP };
        var battle = match.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Add(0, 600, 3, 10).Add(600, 600, 4, 10).Load();
        Take(battle, 1, 0);
        Run(battle, 3);
        Assert.True(battle.gameMod.values.isActive);
        Take(battle, 3, 0);
        Run(battle, TicksOfASecond + 2);
        AssertWinners(battle, 0, 2);
    }

    [Fact]
    public void TheMarkedBuildingsMustBeHeldForAMoment()
    {
        var match = new TestMatch { winMode = ModType.Domination };
        var battle = Mark(match.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Add(300, 300, 0, 5).Add(300, -300, 0, 5), domination: [2, 3]).Load();
        Run(battle, 5);
        Take(battle, 2, 0);
        Run(battle, 60);
        Assert.True(battle.gameMod.values.isActive);
        Take(battle, 3, 0);
        Run(battle, 40);
        Assert.True(battle.gameMod.values.isActive);
        Run(battle, 40);
        AssertWinners(battle, 0);
    }

    [Fact]
    public void WithoutMarkedBuildingsNobodyLosesByThem()
    {
        var battle = new TestMatch { winMode = ModType.Domination }.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Load();
        Run(battle, 60);
        Assert.True(battle.gameMod.values.isActive);
    }

    [Fact]
    public void TheHillCountsDownForWhoeverHoldsIt()
    {
        var match = new TestMatch { winMode = ModType.KingOfTheHill, header = { kingOfTheHillFFAScore = 2 } };
        var battle = Mark(match.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Add(300, 300, 2, 5), hill: 2).Load();
        Run(battle, 55);
        Assert.True(battle.gameMod.values.isActive);
        Run(battle, 10 + TicksOfASecond);
        AssertWinners(battle, 1);
    }

    [Theory]
    [InlineData(2, 1, 0, 1f)]
    [InlineData(1, 2, 1, 1f)]
    [InlineData(1, 1, -1, 1f)]
    [InlineData(3, 1, 0, 2f)]
    [InlineData(3, 2, -1, 2f)]
    public void WhenTimeIsUpTheMostBuildingsWin(int first, int second, int winner, float coefficient)
    {
        var match = new TestMatch { winMode = ModType.TimeMod };
        match.parameters.common.timeModTimeout = 1;
        match.parameters.common.timeModWinCondition = BattleParametersInfo.TimeModWinCondition.PointsComparison;
        match.parameters.common.timeWinConditionPointsComparisonCoefficient = coefficient;
        for (var i = 0; i < first + second; i++) match.Add(i * 200, 0, i < first ? 1 : 2, 10);
        var battle = match.Load();
        Run(battle, 29);
        Assert.DoesNotContain(battle.players.players, player => player.values.ended);
        Run(battle, 2 * TicksOfASecond + 2);
        AssertWinners(battle, winner < 0 ? [] : [winner]);
    }

    [Fact]
    public void ATimedMatchGetsFaster()
    {
        var match = new TestMatch { winMode = ModType.TimeMod };
        match.parameters.common.timeModTimeout = 3;
        match.parameters.common.timeModParameters = new() { items = [new() { cooldown = 2, speed = 1.5f }, new() { cooldown = 1, speed = 2 }] };
        var battle = match.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Load();
        Assert.Equal([1, 1.5f, 2], new[] { 1, 35, 30 }.Select(ticks =>
        {
            Run(battle, ticks);
            return battle.GetTimeScale(ModuleGroup.Gameplay);
        }));
    }

    [Theory]
    [InlineData(2, 1, 0)]
    [InlineData(1, 1, -1)]
    public void SuddenDeathEndsAMatch(int first, int second, int winner)
    {
        var match = new TestMatch { header = { suddenDeathDisabled = false } };
        match.parameters.suddenDeath.defaultInfo = new()
        {
            tick = 10,
            ticksForPreview = 5,
            counterPhaseInfo = [new() { type = SuddenDeathInfo.CounterPhaseType.BeforeMatchEnd, tick = 20 }],
        };
        for (var i = 0; i < first + second; i++) match.Add(i * 200, 0, i < first ? 1 : 2, 10);
        var battle = match.Load();
        float[] speeds = [.. new[] { 10, 1, 5 }.Select(ticks =>
        {
            Run(battle, ticks);
            return battle.GetSpeedFactor();
        })];
        Assert.Equal([1, 0.5f, 1], speeds);
        Assert.Equal(2, battle.GetSuddenDeathFactor());
        Run(battle, 18);
        Assert.DoesNotContain(battle.players.players, player => player.values.ended);
        Run(battle, 3 + TicksOfASecond);
        AssertWinners(battle, winner < 0 ? [] : [winner]);
    }

    [Fact]
    public void OnAShrinkingLandAFrameMovesOnAndLeavesBuildingsBehind()
    {
        var match = new TestMatch { playersCount = 2 };
        match.map.environment.battleRoyal = new()
        {
            startPositions = [new() { rect = new(0, 0, 400, 400), durationInTicks = 10, durationToNext = 20, nextIndex = 0 }],
            points = [new() { rect = new(200, 0, 200, 200), nextIndex = -1 }],
        };
        var battle = match.Add(0, 0, 1, 10, level: 3).Add(190, 0, 2, 10).Load();
        Run(battle, 11);
        Assert.Equal(new Rect(0, 0, 400, 400), battle.players.players[0].values.battleRoyal.currentRect);
        Run(battle, 10);
        Assert.Equal(new Rect(100, 0, 300, 300), battle.players.players[0].values.battleRoyal.currentRect);
        Run(battle, 15);
        Assert.Equal(battle.players.neutral, battle.gameplay.points[0].owner);
        Assert.Equal(1, battle.gameplay.points[0].buildingInfo.parameters!.level);
        Assert.Equal(1, battle.gameplay.points[1].owner.index);
    }

    private static void Run(Battle battle, int ticks)
    {
        for (var i = 0; i < ticks; i++) battle.AdvanceTick();
    }

    private static void Take(Battle battle, int point, int player)
        => battle.gameplay.points[point].baseModule.Catch(battle.players.players[player]);

    private static TestMatch Mark(TestMatch match, int[]? domination = null, int hill = -1)
    {
        var points = match.map.points.list;
        for (var i = 0; i < points.Count; i++)
        {
            points[i].isDominationPoint = domination?.Contains(i) == true;
            points[i].isKingOfTheHillPoint = i == hill;
            points[i].values[0].startDominationValue = points[i].values[0].startKingOfTheHillValue = 5;
        }
        return match;
    }

    private static void AssertWinners(Battle battle, params int[] winners)
    {
        Assert.Equal(winners, battle.players.players.Where(player => player.values.winner).Select(player => player.index));
        Assert.All(battle.players.players, player => Assert.True(player.values.ended));
    }
}
