using KX;
using VL2.Gameplay;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles;

public class UnitFightTests
{
    [Fact]
    public void DeadUnitsStayTenSecondsButDontCount()
    {
        var battle = Create();
        var group = Send(battle, 8);
        Advance(battle, 1);
        var (unit, owner) = (Units(group)[3], battle.players.players[0]);
        var (id, army) = (unit.id, owner.values.army.currentUnitsCount);
        Assert.True(unit.Kill(PlayerStatistic.Key.UnitsDeadByTower, Vector2.zero));
        Assert.False(unit.Kill(PlayerStatistic.Key.UnitsDeadByTower, Vector2.zero));
        Assert.Equal(7, group.countWithoutDead);
        Assert.Equal(army - 1, owner.values.army.currentUnitsCount);
        Assert.Equal(1, owner.stats.Get(PlayerStatistic.Key.UnitsDeadByTower));
        var place = unit.position;
        Advance(battle, 9.9f);
        Assert.Equal(place, battle.units.GetUnitById(id)!.position);
        Assert.Equal((1, 1), (group.values.count, group.values.deadCount));
        Advance(battle, 0.2f);
        Assert.Null(battle.units.GetUnitById(id));
    }

    [Fact]
    public void AUnitThatDiesOnItsLastStepDoesNotArrive()
    {
        // within a second the playable area shrinks to nothing
        var battle = Create(setUp: match => match.map.environment.battleRoyal = new()
        {
            startPositions = [new() { rect = new(0, 0, 2000, 2000), durationInTicks = 28, durationToNext = 1 }],
            points = [new() { nextIndex = -1 }],
        });
        var group = Send(battle, 2);
        Advance(battle, 1);
        Units(group)[0].values.currentDistance = 799;
        Advance(battle, 1);
        Assert.Equal((2, 2), (group.values.count, group.values.deadCount));
        Assert.Equal(20, Point(battle, 1).garrison.value, 3f);
    }

    [Fact]
    public void UnitsChangeTheirWeaponsWhileTheyWalk()
    {
        var battle = Create();
        var group = Send(battle, 1);
        Advance(battle, 1);
        var unit = Units(group)[0];
        unit.weapon.Upgrade(2);
        unit.values.attackData = new() { canAttack = true, canAttackTimer = 1 }; // and stands still
        Advance(battle, 1.1f);
        Assert.Equal(0, unit.values.animation.weapon);
        Advance(battle, 0.4f);
        Assert.Equal(0, unit.values.animation.weapon);
        Advance(battle, 0.2f);
        Assert.Equal(2, unit.values.animation.weapon);
        Advance(battle, 0.6f);
        unit.weapon.Downgrade(1);
        Advance(battle, 0.9f);
        Assert.Equal(2, unit.values.animation.weapon);
        Advance(battle, 0.2f);
        Assert.Equal(1, unit.values.animation.weapon);

        // a forge is gained and immediately lost again
        unit.weapon.Upgrade(2);
        unit.weapon.Downgrade(1);
        Advance(battle, 1.1f);
        Assert.Equal(1, unit.values.animation.weapon);
    }

    [Fact]
    public void UnitsSlowDownNearFreshlyKilledUnit()
    {
        var battle = Create(setUp: match => match.parameters.units.slowdownFactorOnCrawl = 0.5f);
        var group = Send(battle, 16);
        Advance(battle, 2);
        var (victim, near, far) = (Units(group)[0], Units(group)[1], Units(group)[8]);
        far.values.currentDistance -= 100;
        battle.AdvanceTick();
        victim.Kill(PlayerStatistic.Key.UnitsDeadByTower, Vector2.zero);
        battle.AdvanceTick();
        Assert.Equal([45, 90], new[] { near, far }.Select(unit => MathF.Round(unit.pace.GetSpeed())));
        Advance(battle, 4.1f);
        Assert.Equal(90, near.pace.GetSpeed(), 0.01f);
    }

    /// <summary>Hidden units are hidden from everyone.</summary>
    [Fact]
    public void ArmedUnitsDontShootAtHiddenUnits()
    {
        var battle = Create();
        var (hunters, prey) = (Send(battle, 1), Send(battle, 1, 1, 0));
        Advance(battle, 3.5f);
        var (hunter, target) = (Units(hunters)[0], Units(prey)[0]);
        hunter.values.attackData = new() { canAttack = true, canAttackTimer = 5, speedFactorOnAttackState = 1 };
        hunter.values.attackValues.range = 300;
        target.values.invisibleTimer = 10;
        Advance(battle, 3);
        Assert.False(target.values.isDead);
    }

    [Fact]
    public void ArmedUnitsStopAimAndKill()
    {
        var battle = Create();
        var (hunters, prey) = (Send(battle, 1), Send(battle, 1, 1, 0));
        Advance(battle, 3.5f);
        var (hunter, target) = (Units(hunters)[0], Units(prey)[0]);
        Assert.InRange(target.position.x - hunter.position.x, 100, 200);
        hunter.values.attackData = new() { canAttack = true, canAttackTimer = 5, speedFactorOnAttackState = 1 };
        hunter.values.attackValues.range = 300;
        // half a second to look, 0.3 to aim and 0.2 for the shot
        Advance(battle, 0.95f);
        Assert.False(target.values.isDead);
        Advance(battle, 0.3f);
        Assert.True(target.values.isDead);
        Assert.Equal(0, prey.countWithoutDead);
        Assert.Equal((1, 1), (hunters.owner.stats.Get(PlayerStatistic.Key.KilledByUnit), prey.owner.stats.Get(PlayerStatistic.Key.DeadByUnit)));
        var before = hunter.values.currentDistance;
        Advance(battle, 4);
        Assert.False(hunter.values.attackData.canAttack);
        Assert.InRange(hunter.values.currentDistance - before, 300, 370);
    }
}
