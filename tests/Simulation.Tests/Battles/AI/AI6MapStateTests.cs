/*
 * Checks what AI6MapState reports for each building: units on the way, their strength and arrival
 * times, and the garrison left to send. Each test creates a battle with the TestMarch helpers,
 * sends a group, runs the battle to a chosen moment and reads the state as one player sees it. A
 * new state reads the battle at once, but a state kept while the battle goes on must be refreshed
 * with Update first.
 */
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Units;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.AI;

public class AI6MapStateTests
{
    [Fact]
    public void UnitGroupsCountOnlyAfterHalfOfTheirRoute()
    {
        var battle = Create();
        var (attacker, defender) = (battle.players.players[0], battle.players.players[1]);
        var (own, others) = (new AI6MapState(attacker), new AI6MapState(defender));
        var group = Send(battle, 5);
        Advance(battle, 1);
        // After one step the group is still in the first half of its route, so it is left out:
        // zero units, and an infinite arrival time for "no attack coming".
        own.Update();
        Assert.Equal((0, float.PositiveInfinity), (own[1].totalUnitsOnTheWay, own[1].minTimeToIncomeAttack));
        battle.RunUntil(() => group.progress.minDistanceToTarget <= group.route.spline.length / 2);
        own.Update();
        others.Update();
        var target = others.GetPointState(Point(battle, 1));
        Assert.Equal((5, 5, 0), (target.totalUnitsOnTheWay, target.attackerUnitsOnTheWay, target.defenderUnitsOnTheWay));
        Assert.Equal([5, 0, 0, 0], target.playerUnitsOnTheWay);
        Assert.Equal(5, target.teamUnitsOnTheWay[(int)attacker.team]);
        Assert.Equal(5 * attacker.strength.GetDamageCoefficient(), target.attackValueOnTheWay);
        Assert.Equal(target.defenseValue - target.attackValueOnTheWay, target.fullDefense);
        Assert.Equal((group.progress.minTimeToTarget, group.progress.maxTimeToTarget), (target.minTimeToIncomeAttack, target.lastTimeToIncomeAttack));
        // Both states look at the same group. Its sender sees no enemy attacker at the target,
        // while the defender sees the sender.
        Assert.Equal((null, attacker), (own[1].firstEnemyAttacker, target.firstEnemyAttacker));
    }

    [Fact]
    public void ReinforcementsCountAsDefenceIncludingUnitsYetToLeave()
    {
        var battle = Create();
        var group = Send(battle, 40, 0, 2);
        battle.RunUntil(() => group.progress.minDistanceToTarget < 200);
        // The group is still open, so some of its 40 units have not left yet. The state must count
        // them all the same.
        Assert.False(group.closed);
        var state = new AI6MapState(battle.players.players[0]);
        Assert.Equal((40, 0), (state[2].defenderUnitsOnTheWay, state[2].attackerUnitsOnTheWay));
        Assert.Equal(40 * Point(battle, 2).defence.GetFullDefenseCoefficient(), state[2].defenseValueOnTheWay);
        Assert.Equal(2, state.GetOwnPointsCount());
    }

    [Fact]
    public void FakeGroupCountsOnlyForOtherPlayers()
    {
        var battle = Create();
        var group = Send(battle, 40);
        group.SetFlag(UnitGroup.GroupFlags.IsFake, true);
        battle.Run(2);
        // The sender's own state ignores the fake group, so the whole garrison stays available
        // although 40 units were ordered out.
        Assert.Equal(Point(battle, 0).garrison.value, new AI6MapState(battle.players.players[0])[0].availableUnits);
        battle.RunUntil(() => group.progress.minDistanceToTarget < 200);
        var (own, others) = (new AI6MapState(battle.players.players[0]), new AI6MapState(battle.players.players[1]));
        Assert.Equal((0, 40), (own[1].attackerUnitsOnTheWay, others[1].attackerUnitsOnTheWay));
    }

    /// <summary>The first row of eight has left, and twelve will follow.</summary>
    [Fact]
    public void LeavingAndReservedUnitsAreNotAvailable()
    {
        var battle = Create(40, match => match.ChangeBuildings(building => building.increaseTime = 0));
        var state = new AI6MapState(battle.players.players[0]);
        Send(battle, 20);
        battle.Run(2);
        state.AdjustReservedUnits(Point(battle, 0), 10);
        state.Update();
        // With growth switched off, 8 of the 40 units are gone and 12 more are promised to the
        // group. Of the 20 that remain, 10 are reserved, which leaves 10.
        Assert.Equal(40 - 20 - 10, state[0].availableUnits);
        // A reserve of 90 exceeds what is left, so the result stops at 0 instead of going
        // negative. It takes effect without another Update.
        state.AdjustReservedUnits(Point(battle, 0), 90);
        Assert.Equal(0, state.GetAvailableUnitsInPoint(Point(battle, 0)));
    }
}
