/*
 * Checks the life of a group of units: leaving a building in rows, walking, fighting, dying and
 * arriving. The tests load a small battle with Create, give an order with Send and let time pass
 * with Advance, then compare positions and counts with values that follow from the way of 800 and
 * the speed of 90. Several set a unit's or a player's values directly between two ticks to reach a
 * situation that would otherwise take long to arise.
 */
using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace Simulation.Tests.Battles;

public class MarchTests
{
    private const float TickTime = 0.033f;

    /// <summary>Two sides, 1000 apart: their armies walk 800, 90 a second.</summary>
    private static Battle Create(int units = 50, Action<TestMatch>? setUp = null)
    {
        // The order of the Add calls gives the indices used by Point: 0 and 2 belong to the first
        // player, 1 to the second. The callback runs before Load, so it can still change the
        // setup.
        var match = new TestMatch().Add(-500, 0, 1, units).Add(500, 0, 2, 20).Add(-500, 400, 1, 20);
        setUp?.Invoke(match);
        return match.Load();
    }

    private static UnitGroup Send(Battle battle, int count, int from = 0, int to = 1)
        => battle.units.Go(Point(battle, from), Point(battle, to), count, null, false, false, null)!;

    private static PointInfo Point(Battle battle, int index) => battle.gameplay.points[index];

    private static void Advance(Battle battle, float seconds)
    {
        // The number of ticks is rounded down: 1 second gives 30 ticks, which are 0.99 s. Expected
        // values therefore need a tolerance of about a tick, in which a unit walks 90 * 0.033 =
        // 2.97.
        for (var ticks = (int)(seconds / TickTime); ticks > 0; ticks--) battle.AdvanceTick();
    }

    private static List<Unit> Units(UnitGroup group)
    {
        // A copy of the group as it is now. Units that leave the building later are missing from
        // it, and those that have arrived stay in it.
        List<Unit> units = [];
        foreach (var unit in group.units) units.Add(unit);
        return units;
    }

    [Theory]
    [InlineData(20, 50, new[] { 8, 8, 4 })]
    [InlineData(16, 50, new[] { 8, 8 })]
    [InlineData(50, 11, new[] { 8, 3 })]
    [InlineData(3, 50, new[] { 3 })]
    public void UnitsLeaveInRowsUntilOneIsShort(int count, int inside, int[] rows)
    {
        // Without growth the building loses exactly the units that leave, so the rest can be
        // compared closely. With 11 inside, an order for 50 gives a full row of 8 and a short one
        // of 3, and the short row closes the group.
        var battle = Create(inside, match => match.race.buildings![0].parameters!.increaseTime = 0);
        var group = Send(battle, count);
        Advance(battle, 4);
        Assert.Equal(rows, Units(group).GroupBy(unit => unit.values.spawnTick).Select(row => row.Count()));
        Assert.True(group.closed);
        Assert.Equal(inside - rows.Sum(), Point(battle, 0).GetValue(), 0.01f);
        // a row leaves when the one before has come 60 far
        var (first, second) = (Units(group)[0], Units(group)[^1]);
        // A row can only leave on a whole tick, so the gap exceeds 60 by less than one step of
        // 2.97; 64 per row leaves some room. With a single row both limits are 0.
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
        // The joined orders ask for 120, but needCount is limited to what the building can give:
        // its 50 units and the few that have grown meanwhile.
        Assert.InRange(first.values.needCount, 50, 51);
        Assert.NotSame(first, Send(battle, 5, 0, 2));
        Advance(battle, 5);
        Assert.True(first.closed);
        Assert.NotSame(first, Send(battle, 1));
        // The three are the first group, the one to building 2 and the one sent after the first
        // had closed. The order that joined raised no event.
        Assert.Equal(3, sent.Count);
    }

    [Fact]
    public void NobodyElseLeavesOnceTheBuildingIsLost()
    {
        var battle = Create();
        var group = Send(battle, 40);
        // Only the first row is out by now, since the second has to wait until the first has come
        // 60 far, about 0.67 s. The change of owner closes the group before that.
        Advance(battle, 0.1f);
        Point(battle, 0).SetOwner(battle.players.players[1]);
        Advance(battle, 2);
        Assert.True(group.closed);
        Assert.Equal(8, group.values.count);
    }

    [Fact]
    public void UnitsArriveInOrderAndTheLastOneTakesTheGroupWithIt()
    {
        var battle = Create();
        var group = Send(battle, 20, 0, 2);
        Advance(battle, 1.5f);
        var ids = Units(group).ConvertAll(unit => unit.id);
        Assert.Equal(20, ids.Count);
        var before = Point(battle, 2).GetValue();
        while (ids.Count > 0)
        {
            battle.AdvanceTick();
            var left = ids.FindAll(id => battle.units.GetUnitById(id) != null);
            // Those left must be the tail of the previous list. If a unit vanished from the
            // middle, the remaining ids would no longer match that tail.
            Assert.Equal(ids[^left.Count..], left);
            ids = left;
        }
        // The target belongs to the sender, so the 20 arrivals are added to it. The upper limit
        // leaves room for its own growth during the march.
        Assert.InRange(Point(battle, 2).GetValue() - before, 20, 25);
        Assert.Equal(0, battle.currentState.lists.value.groups.first);
        Assert.InRange(battle.GetBattleTime(), 5.7f, 6); // 1.4 s until the last row leaves, and 400 to walk
    }

    [Fact]
    public void TheFallenLieForTenSecondsAndCountNoMore()
    {
        var battle = Create();
        var group = Send(battle, 8);
        Advance(battle, 1);
        var (unit, owner) = (Units(group)[3], battle.players.players[0]);
        var (id, army) = (unit.id, owner.values.currentUnitsCount);
        Assert.True(unit.Kill(PlayerStatistic.Key.UnitsDeadByTower, Vector2.zero));
        // A second kill of the same unit is refused, which keeps the army count and the statistic
        // below from changing twice.
        Assert.False(unit.Kill(PlayerStatistic.Key.UnitsDeadByTower, Vector2.zero));
        Assert.Equal(7, group.countWithoutDead);
        Assert.Equal(army - 1, owner.values.currentUnitsCount);
        Assert.Equal(1, owner.stats.Get(PlayerStatistic.Key.UnitsDeadByTower));
        var place = unit.position;
        Advance(battle, 9.9f);
        Assert.Equal(place, battle.units.GetUnitById(id)!.position);
        // The other seven have arrived after 800 / 90 = 8.9 s of walking. The body is still part
        // of count, so the group lives on with one member who is dead.
        Assert.Equal((1, 1), (group.values.count, group.values.deadCount));
        Advance(battle, 0.2f);
        Assert.Null(battle.units.GetUnitById(id));
    }

    [Fact]
    public void AUnitThatDiesOnItsLastStepDoesNotArrive()
    {
        var battle = Create();
        var group = Send(battle, 2);
        Advance(battle, 1);
        // One step of 2.97 would carry the unit past the end at 800, so death and arrival fall
        // into the same tick.
        Units(group)[0].values.currentDistance = 799;
        battle.players.players[0].values.battleRoyal.enabled = true; // and nobody is within the frame
        Advance(battle, 1);
        // An arrived unit would have left the group. A count of 2 shows that neither got in, since
        // the dead remain members while they lie.
        Assert.Equal((2, 2), (group.values.count, group.values.deadCount));
        Assert.Equal(20, Point(battle, 1).GetValue(), 3f);
    }

    [Fact]
    public void AGroupKnowsWhenItsFirstAndItsLastArrive()
    {
        var battle = Create();
        battle.players.players[0].values.manualMorale.speed = 2;
        var group = Send(battle, 16);
        Advance(battle, 2);
        var (first, last) = (group.minTimeToTarget, group.maxTimeToTarget);
        // At double speed the way takes 800 / 180 = 4.4 s, of which 2 have passed. The second row
        // is 60 behind, which is a third of a second, so the checks below fall between the two
        // arrivals.
        Assert.InRange(first, 2.3f, 2.6f);
        Advance(battle, first - 0.1f);
        Assert.Equal(16, group.values.count);
        Advance(battle, 0.2f);
        Assert.Equal(8, group.values.count);
        Advance(battle, last - first);
        Assert.Equal(0, battle.currentState.lists.value.groups.first);
    }

    [Theory]
    [InlineData("nothing", 1)]
    [InlineData("skill", 2)]
    [InlineData("passive skill", 1.5f)]
    [InlineData("bought morale", 1.2f)]
    [InlineData("group", 3)]
    [InlineData("mud", 0.5f)]
    [InlineData("stun", 0)]
    [InlineData("frost", 0)]
    [InlineData("aim", 0)]
    public void EachFactorCountsOnce(string factor, float expected)
    {
        var battle = Create();
        var group = Send(battle, 1);
        // The first tick lets the unit leave, since there is none to change before it.
        battle.AdvanceTick();
        var unit = Units(group)[0];
        switch (factor)
        {
            case "skill": unit.values.speedCoefficient = 2; break;
            case "passive skill": unit.owner.values.passiveSkills.unitSpeed = 1.5f; break;
            case "bought morale": unit.owner.values.manualMorale.speed = 1.2f; break;
            case "group": group.values.groupSpeedCoefficient = 3; break;
            // A slowdown divides the speed, unlike the coefficients above: 2 gives half of 90.
            case "mud": unit.values.skillSlowdownCoefficient = 2; break;
            case "stun": group.values.stunDuration = 1; break;
            case "frost": unit.values.freezeTimer = 1; break;
            case "aim": unit.values.attackValues.shootDelayTimer = 0.1f; break;
        }
        // The three cases that stop a unit are judged only by the distance walked below, not by
        // GetSpeed.
        if (expected > 0) Assert.Equal(90 * expected, unit.GetSpeed(), 0.01f);
        var before = unit.values.currentDistance;
        battle.AdvanceTick();
        Assert.Equal(90 * TickTime * expected, unit.values.currentDistance - before, 0.001f);
    }

    [Theory]
    [InlineData(1, 0, 1)]
    [InlineData(3, 0, 1.3f)]
    [InlineData(4, 2, 1)]
    public void TowersKnowWhereAUnitWillBe(float seconds, float freeze, float boughtSpeed)
    {
        var battle = Create();
        battle.players.players[0].values.manualMorale.speed = boughtSpeed;
        var group = Send(battle, 8);
        Advance(battle, 2);
        var unit = Units(group)[5];
        unit.values.freezeTimer = freeze;
        // The forecast has to include the frost: with 4 seconds ahead and 2 of them frozen, the
        // unit walks only 2 * 90 = 180. Twenty seconds more lie beyond the end of the way, where
        // no position is given.
        Assert.True(unit.GetPositionInTime(seconds, out var expected, out _));
        Assert.False(unit.GetPositionInTime(seconds + 20, out _, out _));
        Advance(battle, seconds);
        Assert.InRange(Vector2.Distance(expected, unit.position), 0, 5);
    }

    [Fact]
    public void AFrozenUnitBeyondItsWayStaysAtTheEndUntilItThaws()
    {
        var battle = Create();
        var group = Send(battle, 1);
        Advance(battle, 1);
        var unit = Units(group)[0];
        unit.values.freezeTimer = 1;
        // Places the unit 100 past the end of its way. It must be shown at the end, near x = 400,
        // and may arrive only when the freeze timer has run out.
        unit.values.currentDistance = 900;
        Advance(battle, 0.9f);
        Assert.InRange(Vector2.Distance(new(400, 0), unit.position), 0, 30);
        Assert.Equal(1, group.values.count);
        Advance(battle, 0.2f);
        Assert.Equal(0, battle.currentState.lists.value.groups.first);
    }

    [Fact]
    public void AllWhoAreOnTheirWayChangeSidesInTheAirToo()
    {
        var battle = Create();
        var (loser, neutral) = (battle.players.players[0], battle.players.neutral);
        var route = battle.routes.FindFlyingRoute(Point(battle, 0), Point(battle, 1), out var direction)!;
        // The flying group is created on its route directly, without an order. Its y of about 300
        // below proves that it really flies, since both buildings lie at y = 0.
        var (walking, flying) = (Send(battle, 8), battle.units.CreateGroup(route, direction, 8));
        Advance(battle, 3);
        Assert.InRange(Units(flying)[0].position.y, 250, 350);
        battle.units.ChangeOwner(loser, neutral);
        Assert.Equal([neutral, neutral], new[] { walking.owner, flying.owner });
    }

    [Fact]
    public void UnitsChangeTheirWeaponsWhileTheyWalk()
    {
        var battle = Create();
        var group = Send(battle, 1);
        Advance(battle, 1);
        var unit = Units(group)[0];
        unit.Upgrade(2);
        // The new weapon appears between 0.4 and 0.6 s after an upgrade, but only between 0.9 and
        // 1.1 s after a downgrade.
        Advance(battle, 0.4f);
        Assert.Equal(0, unit.values.animation.weapon);
        Advance(battle, 0.2f);
        Assert.Equal(2, unit.values.animation.weapon);
        Advance(battle, 0.6f);
        unit.Downgrade(1);
        Advance(battle, 0.9f);
        Assert.Equal(2, unit.values.animation.weapon);
        Advance(battle, 0.2f);
        Assert.Equal(1, unit.values.animation.weapon);
    }

    [Fact]
    public void ArmedUnitsStopAimAndKill()
    {
        var battle = Create();
        var (hunters, prey) = (Send(battle, 1), Send(battle, 1, 1, 0));
        Advance(battle, 3.5f);
        var (hunter, target) = (Units(hunters)[0], Units(prey)[0]);
        // Both have walked about 315 towards each other, which leaves some 170 of the 800 between
        // them, well within the range of 300 set below.
        Assert.InRange(target.position.x - hunter.position.x, 100, 200);
        hunter.values.attackData = new() { canAttack = true, canAttackTimer = 5, speedFactorOnAttackState = 1 };
        hunter.values.attackValues.range = 300;
        // half a second to look, 0.3 to aim and 0.2 for the shot
        Advance(battle, 0.95f);
        Assert.False(target.values.isDead);
        Advance(battle, 0.3f);
        Assert.True(target.values.isDead);
        Assert.Equal(0, prey.countWithoutDead);
        var before = hunter.values.currentDistance;
        // With the 1.25 s before, this passes the 5 seconds of canAttackTimer, so the permission
        // to attack ends. Four seconds of walking make at most 360, which shows that the hunter
        // went on soon after its shot.
        Advance(battle, 4);
        Assert.False(hunter.values.attackData.canAttack);
        Assert.InRange(hunter.values.currentDistance - before, 300, 370);
    }
}
