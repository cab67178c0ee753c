using VL2.Gameplay.Modules.Units;
using static Simulation.Tests.Battles.TestMarch;
using static VL2.Gameplay.Battle.Results;
using static VL2.Gameplay.Modules.Units.UnitGroup;

namespace Simulation.Tests.Battles;

public class UnitGroupTests
{
    [Theory]
    [InlineData(20, 50, new[] { 8, 8, 4 })]
    [InlineData(16, 50, new[] { 8, 8 })]
    [InlineData(50, 11, new[] { 8, 3 })]
    [InlineData(3, 50, new[] { 3 })]
    public void UnitsLeaveInRowsUntilRowIsIncomplete(int count, int inside, int[] rows)
    {
        var battle = Create(inside, match => match.race.buildings![0].parameters!.increaseTime = 0);
        var group = Send(battle, count);
        Advance(battle, 4);
        Assert.Equal(rows, Units(group).GroupBy(unit => unit.values.spawnTick).Select(row => row.Count()));
        Assert.True(group.closed);
        Assert.Equal(inside - rows.Sum(), Point(battle, 0).garrison.value, 0.01f);
        // a row leaves when the previous one is 60 away
        var (first, second) = (Units(group)[0], Units(group)[^1]);
        Assert.InRange(first.values.currentDistance - second.values.currentDistance, 60 * (rows.Length - 1), 64 * (rows.Length - 1));
    }

    [Fact]
    public void ALaterOrderJoinsThoseWhoAreStillLeaving()
    {
        var battle = Create();
        var sent = new List<UnitGroup>();
        battle.units.onSendGroup += sent.Add;
        var first = Send(battle, 20);
        Advance(battle, 0.5f);
        Assert.Same(first, Send(battle, 100));
        Assert.InRange(first.values.needCount, 50, 51);
        Assert.NotSame(first, Send(battle, 5, 0, 2));
        Assert.NotSame(first, battle.units.Go(Point(battle, 0), Point(battle, 1), 5, isSentByEnemySkill: true));
        Advance(battle, 5);
        Assert.True(first.closed);
        Assert.NotSame(first, Send(battle, 1));
        Assert.Equal(4, sent.Count);
    }

    /// <summary>The rest of a group stays in the building, unless the group was explicitly sent for its former owner.</summary>
    [Theory]
    [InlineData(false, 8)]
    [InlineData(true, 40)]
    public void UnitsStopLeavingWhenTheBuildingIsCaptured(bool isOwnerNamed, int expected)
    {
        var battle = Create();
        var player = battle.players.players[0];
        var group = battle.units.Go(Point(battle, 0), Point(battle, 1), 40, isOwnerNamed ? player : null)!;
        Advance(battle, 0.1f);
        Point(battle, 0).SetOwner(battle.players.players[1]);
        Advance(battle, 4);
        Assert.Equal((true, expected), (group.closed, group.values.count));
    }

    /// <summary>Illusions have no effect. Minions don't reduce the garrison, but fight.</summary>
    [Theory]
    [InlineData(GroupFlags.None, 5, 0, 15)]
    [InlineData(GroupFlags.IsFake, 5, 5, 20)]
    [InlineData(GroupFlags.IsMinion, 20, 5, 0)]
    public void OnlyRealUnitsAreTakenFromTheBuilding(GroupFlags kind, int sent, int left, int defenders)
    {
        var battle = Create(5, match => match.race.buildings![0].parameters!.increaseTime = 0);
        var group = Send(battle, 20);
        group.SetFlag(kind, true);
        Advance(battle, 4);
        Assert.Equal((sent, left), (group.values.count, Point(battle, 0).garrison.value));
        Advance(battle, 8);
        Assert.Equal(defenders, Point(battle, 1).garrison.value);
    }

    [Fact]
    public void UnitsArriveInOrderAndGroupEndsWithLastOne()
    {
        var battle = Create();
        var group = Send(battle, 20, 0, 2);
        Advance(battle, 1.5f);
        var ids = Units(group).ConvertAll(unit => unit.id);
        Assert.Equal(20, ids.Count);
        var before = Point(battle, 2).garrison.value;
        while (ids.Count > 0)
        {
            battle.AdvanceTick();
            var left = ids.FindAll(id => battle.units.GetUnitById(id) != null);
            Assert.Equal(ids[^left.Count..], left);
            ids = left;
        }
        Assert.InRange(Point(battle, 2).garrison.value - before, 20, 25);
        Assert.Equal(0, battle.currentState.lists.value.groups.first);
        Assert.InRange(battle.time.GetBattleTime(), 5.7f, 6); // 1.4 s until the last row leaves, and a route of 400
    }

    [Fact]
    public void AGroupKnowsWhenItsFirstAndItsLastArrive()
    {
        var battle = Create();
        battle.players.players[0].values.manualMorale.speed = 2;
        var group = Send(battle, 16);
        Advance(battle, 2);
        var (first, last) = (group.progress.minTimeToTarget, group.progress.maxTimeToTarget);
        Assert.InRange(first, 2.3f, 2.6f);
        group.values.stunDuration = 1;
        Assert.Equal((float.PositiveInfinity, 0, float.PositiveInfinity),
            (group.progress.minTimeToTarget, group.progress.maxTimeToTarget, group.progress.minDistanceToTarget));
        group.values.stunDuration = 0;
        Advance(battle, first - 0.1f);
        Assert.Equal(16, group.values.count);
        Advance(battle, 0.2f);
        Assert.Equal(8, group.values.count);
        Advance(battle, last - first);
        Assert.Equal(0, battle.currentState.lists.value.groups.first);
    }

    [Fact]
    public void MarchingUnitsOfDefeatedPlayerBecomeNeutral()
    {
        var battle = Create();
        var (loser, neutral) = (battle.players.players[0], battle.players.neutral);
        var route = battle.routes.FindFlyingRoute(Point(battle, 0), Point(battle, 1), out var direction)!;
        var (walking, flying) = (Send(battle, 40), battle.units.CreateGroup(route, direction, 8));
        Advance(battle, 2);
        Assert.InRange(Units(flying)[0].position.y, 250, 350);
        var alreadyOut = walking.values.count;
        loser.Defeat(DefeatStatus.Lose);
        Assert.Equal([neutral, neutral], new[] { walking.owner, flying.owner });
        Advance(battle, 2);
        Assert.Equal(alreadyOut, walking.values.count);
    }
}
