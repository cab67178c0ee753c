using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Mods;
using static Simulation.Tests.Battles.TestBattle;

namespace Simulation.Tests.Battles;

public class WinningTests
{
    [Fact]
    public void WhoeverHasNothingLeftLosesAndTheLastOneWins()
    {
        var battle = new TestMatch { playersCount = 3 }.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Add(0, 600, 3, 10).Load();
        battle.Run(1);
        battle.Take(1, 0);
        battle.Run(2);
        Assert.Equal([false, true, false], battle.players.players.Select(player => player.values.dead));
        Assert.True(battle.gameMod.values.isActive);

        battle.Take(2, 0);
        battle.Run(TicksOfASecond + 2);
        battle.AssertWinners(0);
    }

    /// <summary>All units have died, and the last building is empty.</summary>
    [Theory]
    [InlineData(PointInfo.Type.House, null, false)]
    [InlineData(PointInfo.Type.Tower, null, true)]
    [InlineData(PointInfo.Type.Tower, PointInfo.Type.House, false)]
    public void AnEmptyBuildingThatProducesUnitsPreventsADefeat(PointInfo.Type last, PointInfo.Type? next, bool isOut)
    {
        var battle = new TestMatch().Add(0, 0, 1, 10).Add(600, 0, 2, 10, last).Load();
        var (point, player) = (battle.gameplay.points[1], battle.players.players[1]);
        if (next is { } type) point.upgrade.UpgradeTo(player.buildings.GetBuildingInfo(type, 1), player);
        point.garrison.value = 0;
        battle.Run(5);
        Assert.Equal(isOut, player.values.dead);
    }

    [Fact]
    public void TeamLosesOnlyWhenAllItsPlayersHaveLost()
    {
        var match = new TestMatch { playersCount = 4, mode = Mode.COOP };
        var battle = match.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Add(0, 600, 3, 10).Add(600, 600, 4, 10).Load();
        battle.Take(1, 0);
        battle.Run(3);
        Assert.True(battle.gameMod.values.isActive);
        battle.Take(3, 0);
        battle.Run(TicksOfASecond + 2);
        battle.AssertWinners(0, 2);
    }

    [Fact]
    public void WithoutAKnownKindOfMatchNobodyWins()
    {
        var battle = new TestMatch { mode = Mode.Any }.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Load();
        battle.Take(1, 0);
        battle.Run(2 * TicksOfASecond);
        Assert.DoesNotContain(battle.players.players, player => player.values.ended);
    }

    /// <summary>The first and the third player each own one marked building, and the first one also owns the hill.</summary>
    [Theory]
    [InlineData(Mode.COOP, ModType.Domination, new[] { 1, 3 }, true)]
    [InlineData(Mode.COOP, ModType.KingOfTheHill, new[] { 1, 3 }, true)]
    [InlineData(Mode.FFA, ModType.Domination, new[] { 1, 3 }, false)]
    [InlineData(Mode.FFA, ModType.KingOfTheHill, new[] { 1, 2, 3 }, true)]
    public void AlliesShareObjectivesOfDominationAndHill(Mode mode, ModType winMode, int[] losers, bool isDecided)
    {
        var match = new TestMatch
        {
            playersCount = 4, mode = mode, winMode = winMode, header = { kingOfTheHillFFAScore = 1, kingOfTheHillCoopScore = 1 },
        };
        var battle = match.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Add(0, 600, 3, 10).Add(600, 600, 4, 10).Mark(domination: [0, 2], hill: 0).Load();
        battle.Run(50);
        Assert.Equal(losers, battle.players.players.Where(player => player.values.dead).Select(player => player.index));
        Assert.Equal(isDecided, !battle.gameMod.values.isActive);
    }

    [Fact]
    public void DominationBuildingsMustBeHeldForSomeTime()
    {
        var match = new TestMatch { winMode = ModType.Domination };
        var battle = match.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Add(300, 300, 0, 5).Add(300, -300, 0, 5).Mark(domination: [2, 3]).Load();
        battle.Run(5);
        battle.Take(2, 0);
        battle.Run(60);
        Assert.True(battle.gameMod.values.isActive);
        battle.Take(3, 0);
        battle.Run(40);
        Assert.True(battle.gameMod.values.isActive);
        battle.Run(40);
        battle.AssertWinners(0);
    }

    [Fact]
    public void DominationWithoutMarkedBuildingsHasNoLoser()
    {
        var battle = new TestMatch { winMode = ModType.Domination }.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Load();
        battle.Run(60);
        Assert.True(battle.gameMod.values.isActive);
    }

    [Fact]
    public void TheHillCountsDownForWhoeverHoldsIt()
    {
        var match = new TestMatch { winMode = ModType.KingOfTheHill, header = { kingOfTheHillFFAScore = 2 } };
        var battle = match.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Add(300, 300, 2, 5).Mark(hill: 2).Load();
        battle.Run(55);
        Assert.True(battle.gameMod.values.isActive);
        battle.Run(10 + TicksOfASecond);
        battle.AssertWinners(1);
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
        battle.Run(29);
        Assert.DoesNotContain(battle.players.players, player => player.values.ended);
        battle.Run(2 * TicksOfASecond + 2);
        battle.AssertWinners(winner < 0 ? [] : [winner]);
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
            battle.Run(ticks);
            return battle.time.GetTimeScale(ModuleGroup.Gameplay);
        }));
    }

    [Fact]
    public void BattleRoyalFrameMovesOnAndLeavesBuildingsNeutral()
    {
        var match = new TestMatch { playersCount = 2 };
        match.map.environment.battleRoyal = new()
        {
            startPositions = [new() { rect = new(0, 0, 400, 400), durationInTicks = 10, durationToNext = 20, nextIndex = 0 }],
            points = [new() { rect = new(200, 0, 200, 200), nextIndex = -1 }],
        };
        var battle = match.Add(0, 0, 1, 10, level: 3).Add(190, 0, 2, 10).Load();
        Assert.All(battle.players.players, player => Assert.Equal(50, player.values.army.currentUnitsMaxCount));
        battle.Run(11);
        Assert.Equal(new Rect(0, 0, 400, 400), battle.battleRoyal!.GetFrame(battle.players.players[0]));
        Assert.Equal((1, null), (FindTimeLeft(0), FindTimeLeft(190)));
        var saved = battle.SaveState();
        battle.Run(10);
        Assert.Equal(new Rect(100, 0, 300, 300), battle.battleRoyal.GetFrame(battle.players.players[0]));
        battle.RestoreState(saved);
        Assert.Equal(new Rect(0, 0, 400, 400), battle.battleRoyal.GetFrame(battle.players.players[0]));
        battle.Run(10);
        var left = battle.gameplay.points[0];
        left.upgrade.UpgradeTo(left.owner.buildings.GetBuildingInfo(PointInfo.Type.Tower, 1), left.owner);
        battle.Run(15);
        Assert.Equal((battle.players.neutral, 1, false), (left.owner, left.level, left.upgradeData.upgrading));
        Assert.Equal(1, battle.gameplay.points[1].owner.index);

        int? FindTimeLeft(float x) => battle.battleRoyal.FindTimeLeft(battle.players.players[0], new(x, 0), most: 5);
    }
}
