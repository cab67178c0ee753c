using KX;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Scripts;

namespace Simulation.Tests.Battles;

public class MapScrollerTests
{
    /// <summary>Creates a map of two screens, each with a building of both players.</summary>
    private static TestMatch Build(BattleServices? host, params MapScrollerActionBase[] steps)
    {
        var match = new TestMatch
        {
            header = { useCustomMapSize = true, customMapSize = new(6000, 1520) }, host = host ?? new(), isMultiplayer = host != null,
        };
        match.map.environment.mapScrollerConfig = new() { startPosition = new(-1500, 0), actionSequence = steps };
        return match.Add(-1800, 0, 1, 20).Add(-1200, 0, 2, 5).Add(1200, 0, 1, 20).Add(1800, 0, 2, 20);
    }

    [Fact]
    public void TheBattleMovesOnWhenTheFirstScreenIsWon()
    {
        var battle = Build(null, new SetPlayerInvincible(), new PointsCaptured { pointIndices = [1] },
            new MoveScreen { position = new(1500, 0), duration = 2 },
            new SetPlayerInvincible { invincible = false }).Load();
        var (player, enemy) = (battle.players.players[0], battle.players.players[1]);
        var points = battle.gameplay.points;
        battle.Run(60);
        Assert.Equal((new Vector2(1500, 0), true), (battle.multiscreen.offset, enemy.values.isInvincible));
        var scroller = battle.environment.scroller;
        Assert.Null(scroller.nextScreen);
        Assert.Equal([1], scroller.goals);
        points[1].SetOwner(player);
        battle.Run(30);
        Assert.Equal(new Vector2(1500, 0), scroller.nextScreen);
        Assert.Empty(scroller.goals);
        Assert.InRange(battle.multiscreen.offset.x, -500, 500);
        Assert.False(enemy.values.dead);
        battle.Run(60);
        Assert.Equal((new Vector2(-1500, 0), false), (battle.multiscreen.offset, enemy.values.isInvincible));
        Assert.False(battle.multiscreen.IsPointInsideScreen(player, points[1]));
        Assert.True(battle.multiscreen.IsPointInsideScreen(player, points[3]));
    }

    [Fact]
    public void SecondsToLeaveShowsTimeUntilScreenMoves()
    {
        var battle = Build(null, new WaitTime { seconds = 4 }, new SetPlayerInvincible(), new WaitTime { seconds = 5 },
            new MoveScreen { position = new(1500, 0), duration = 2 }).Load();
        foreach (var (ticks, left) in ((int, float)[])[(30, 8), (90, 5), (165, 0)])
        {
            battle.Run(ticks);
            Assert.NotNull(battle.environment.scroller.nextScreen);
            Assert.Equal(left, battle.environment.scroller.secondsToLeave, tolerance: 0.2f);
        }
    }

    /// <summary>Otherwise, a player who leads everywhere else would be defeated by a building that falls in the last second.</summary>
    [Fact]
    public void TheBattleOnlyMovesOnAfterItsGoalWasHeldForTheWholeWait()
    {
        var battle = Build(null, new SetPlayerInvincible(), new PointsCaptured { pointIndices = [1] }, new WaitTime { seconds = 4 },
            new MoveScreen { position = new(1500, 0), duration = 0 }).Load();
        var (player, enemy) = (battle.players.players[0], battle.players.players[1]);
        var (scroller, goal) = (battle.environment.scroller, battle.gameplay.points[1]);
        goal.SetOwner(player);
        battle.Run(110);
        Assert.InRange(scroller.secondsToLeave, 0.1f, 1);
        goal.SetOwner(enemy);
        battle.Run(60);
        Assert.Equal((new Vector2(1500, 0), null), (battle.multiscreen.offset, scroller.nextScreen));
        Assert.Equal([1], scroller.goals);
        goal.SetOwner(player);
        battle.Run(30);
        Assert.Equal(3, scroller.secondsToLeave, tolerance: 0.2f);
        battle.Run(95);
        Assert.Equal(new Vector2(-1500, 0), battle.multiscreen.offset);
    }

    [Fact]
    public void FirstMoveScreenBeginsAtStartPosition()
    {
        var battle = Build(null, new MoveScreen { position = new(1500, 0), duration = 2 }).Load();
        battle.Run(2);
        Assert.InRange(battle.multiscreen.offset.x, 1300, 1500);
    }

    /// <summary>The game doesn't offer this command, but a modified client could send it.</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 0)]
    public void UnitsCantBeSentToAnotherScreen(int target, int groups)
    {
        var battle = Build(null, new WaitTime { seconds = 60 }).Load();
        battle.gameplay.points[0].owner.SendUnits(battle.gameplay.points[0], battle.gameplay.points[target], 5);
        battle.Run(5);
        var count = 0;
        foreach (var _ in battle.units.groups) count++;
        Assert.Equal(groups, count);
    }

    [Fact]
    public void ScriptActionsConvertBuildingsAndUnits()
    {
        var battle = Build(null, new WaitTime { seconds = 1 }, new MoveScreen { position = new(1500, 0), duration = 0 }, new ConvertOutmapUnits(),
            new MoveUnitsToPoint { pointFrom = 2, pointTo = 3, count = 6 }, new WaitNoUnitsOnTheScreen { player = PlayerType.Bot },
            new ConvertAllUnitsAndPoints()).Load();
        var (player, enemy) = (battle.players.players[0], battle.players.players[1]);
        battle.Run(29);
        Assert.Equal(player, battle.gameplay.points[0].owner);
        battle.Run(6);
        Assert.Equal([battle.players.neutral, enemy, player, enemy], battle.gameplay.points.Select(point => point.owner));
        foreach (var group in battle.units.groups) Assert.Equal((player, 6), (group.owner, group.values.needCount));
        battle.gameplay.points[3].SetOwner(player);
        battle.Run(5);
        Assert.All(battle.gameplay.points, point => Assert.Equal(player, point.owner));
    }

    [Fact]
    public void GotoStepRepeatsScript()
    {
        var battle = Build(null, new MoveScreen { position = new(1500, 0), duration = 0.5f },
            new MoveScreen { position = new(-1500, 0), duration = 0.5f }, new GotoStep()).Load();
        var turns = 0;
        var wasRight = false;
        for (var i = 0; i < 200; i++)
        {
            battle.AdvanceTick();
            var isRight = battle.multiscreen.offset.x < -1400;
            if (isRight && !wasRight) turns++;
            wasRight = isRight;
        }
        Assert.InRange(turns, 5, 7);
    }

    [Fact]
    public void ScreenIsInSyncOnAllMachines()
        => Assert.Null(new SyncCheck(host =>
            Build(host, new WaitTime { seconds = 4 }, new MoveScreen { position = new(1500, 0) }, new ConvertOutmapUnits(),
            new MoveScreen { position = new(-1500, 0) }, new GotoStep()).Create(), seed: 3, ticks: 1000).FindDifference());

    /// <summary>Everything that players can scroll to belongs to the battlefield.</summary>
    [Fact]
    public void TheBattlefieldContainsAllThatCanBeScrolledTo()
    {
        var match = Build(null);
        match.header.gameplayRectOffset = new() { right = 3000 };
        var battle = match.Load();
        Assert.Equal([true, true, true, true], battle.gameplay.points.Select(point => battle.multiscreen.IsPointInsideScreen(null, point)));
        Assert.False(battle.multiscreen.IsPointInsideScreen(null, new Vector2(-2900, 0)));
    }
}
