using VL2.Database;
using VL2.Gameplay;
using static Simulation.Tests.Battles.AI.TestBots;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Battles.AI;

/// <summary>The first player is a computer player, the second one a person who does nothing.</summary>
public class TamselTests
{
    /// <summary>The graveyard can't be a target.</summary>
    [Fact]
    public void WeakestTargetIsAttackedWithSmallestSufficientShare()
    {
        var battle = Start(new TestMatch().Add(-500, 0, 1, 40).Add(0, 0, 0, 14).Add(0, 400, 0, 5).Add(500, 0, 2, 50)
            .Add(-300, 400, 0, 0, PointType.Graveyard));
        Assert.Equal("0, 10, 2", PlayUntil(battle, "MoveUnits_RPC"));
        Assert.Single(battle.network.playedCommands);
        Assert.InRange(battle.time.GetBattleTime(), 1, 1.4f);
    }

    /// <summary>The weakest building is on another screen.</summary>
    [Fact]
    public void BuildingsWithoutRouteAreNotAttacked()
    {
        var match = new TestMatch().Add(-500, 0, 1, 40).Add(0, 0, 0, 1).Add(0, 400, 0, 5).Add(500, 0, 2, 50);
        match.map.points.list[1].screenGroups = [1];
        Assert.EndsWith(", 2", PlayUntil(Start(match), "MoveUnits_RPC"));
    }

    /// <summary>Nothing can be captured or built, so one building helps the other against an army that would be too strong.</summary>
    [Fact]
    public void BuildingThatWouldFallGetsHelp()
    {
        var battle = Start(new TestMatch().Add(-500, 0, 1, 10, level: 4).Add(-500, 400, 1, 50, level: 4).Add(500, 0, 2, 150));
        battle.units.Go(battle.gameplay.points[2], battle.gameplay.points[0], 36);
        Assert.Matches("^1, .*, 0$", PlayUntil(battle, "MoveUnits_RPC"));
    }

    /// <summary>No single building could capture the target, but waiting wouldn't make any of them stronger.</summary>
    [Fact]
    public void FullBuildingsAttackTogether()
    {
        var battle = Start(new TestMatch().Add(-500, 0, 1, 50, level: 4).Add(-500, 300, 1, 50, level: 4).Add(-100, 0, 2, 50).Add(1000, 0, 2, 50));
        Assert.EndsWith(", 2", PlayUntil(battle, "MoveUnits_RPC"));
        Assert.Equal(2, battle.network.playedCommands.Count);
    }

    [Fact]
    public void BuildingIsUpgradedWhenNothingCanBeCaptured()
    {
        var battle = Start(new TestMatch().Add(-500, 0, 1, 20).Add(500, 0, 2, 50));
        Assert.Equal("0, 6", PlayUntil(battle, "UpgradeBuildings_RPC"));
    }

    [Fact]
    public void CheapestManualMoraleBonusIsBought()
    {
        var battle = Start(new TestMatch { startParameters = new() { manualMorale = true } }.Add(-500, 0, 1, 20).Add(500, 0, 2, 50));
        battle.players.players[0].morale.AddMoralePoints(200, GenericMoraleChangeSource.Generic, resetCooldown: true);
        Assert.Equal($"{ManualMoraleParameterType.Attack:D}", PlayUntil(battle, "UpgradeManualMorale_RPC"));
        while (GetOrders(battle, "UpgradeManualMorale_RPC").Count < 2) battle.PlayFrame();
        Assert.Equal($"{ManualMoraleParameterType.Defense:D}", GetOrders(battle, "UpgradeManualMorale_RPC")[1]);
    }

    private static Battle Start(TestMatch match) => TestBots.Start(match, new AITamselComplexityInfo());
}
