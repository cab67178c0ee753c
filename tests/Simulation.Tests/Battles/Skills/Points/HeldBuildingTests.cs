/*
 * Checks effects that seize, shield, freeze, disable or strengthen buildings, or that charge a
 * tower. Each test loads a battle whose skill carries the effect under test, casts it at a
 * building given by its index, and then lets time pass, units attack or ownership change before it
 * reads the state. The helpers Load, Cast, Attack and End come from TestBuildingSkill through the
 * static using. Players and buildings are counted from 0 in the assertions: player 0 casts, and
 * building 1 belongs to player 1 and holds 10 units. Most tests also check what remains after End,
 * because an effect has to take back its own changes and nothing else.
 */
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using static Simulation.Tests.Battles.Skills.TestBuildingSkill;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Tests skills that protect or disable buildings, or change their owner.</summary>
public class HeldBuildingTests
{
    [Fact]
    public void PossessedBuildingReturnsToOwner()
    {
        var battle = Load(new PointsPossession());
        var point = Cast(battle, 1);
        // The caster only holds the building: it counts as theirs, but they can neither send units
        // from it nor upgrade it.
        Assert.Equal((0, false), (point.owner.index, point.canSend));
        Assert.False(point.upgradeRules.CanUpgradeToNextLevel());
        End(battle);
        Assert.Equal((1, true, 1), (point.owner.index, point.canSend, point.level));
    }

    [Fact]
    public void CapturedPossessedBuildingStaysWithCapturer()
    {
        var battle = Load(new PointsPossession());
        var point = Cast(battle, 1);
        // During the possession, player 1 is an attacker of their own former building, so the 10
        // units inside fight: 100 - 10 = 90.
        Attack(point, 1, 100);
        Assert.Equal((1, 90f), (point.owner.index, point.garrison.value));
        // The building has already changed hands by force, so the end of the skill must not move
        // it again.
        End(battle);
        Assert.Equal(1, point.owner.index);
    }

    [Fact]
    public void ArmyOfCasterFightsOriginalOwnerOfPossessedBuilding()
    {
        var battle = Load(new PointsPossession());
        var point = Cast(battle, 1);
        // Units of the caster don't reinforce the building although it is shown as theirs. They
        // fight its 10 units, 10 - 4 = 6, and this attack already gives the building back to
        // player 1.
        Attack(point, 0, 4);
        Assert.Equal((1, 6f), (point.owner.index, point.garrison.value));
        // Now it is an ordinary conquest, 30 - 6 = 24, which the end of the skill must leave
        // alone.
        Attack(point, 0, 30);
        End(battle);
        Assert.Equal((0, 24f), (point.owner.index, point.garrison.value));
    }

    [Fact]
    public void PlayerIsNotDefeatedWhileLastBuildingIsPossessed()
    {
        var battle = Load(new PointsPossession());
        // This takes away the only other building of player 1, so that they own none at all while
        // building 1 is possessed.
        battle.Take(2, 0);
        var point = Cast(battle, 1);
        End(battle);
        Assert.Equal((1, false), (point.owner.index, point.owner.values.dead));
    }

    /// <summary>100 units attack 10 defenders, and would win at once. If the protection costs units, it lasts as long as there are any.</summary>
    [Theory]
    [InlineData(0, 4, 3.5f, 10)]
    [InlineData(2, 0, 3.2f, 3)]
    public void AProtectedBuildingDoesntFall(float unitsPerSecond, float timeout, float seconds, float left)
    {
        // Without a cost, the timeout of 4 seconds is the limit, and after 3.5 all 10 units are
        // left. At 2 units per second, 3.2 seconds cost 6.4, and 3 whole units are left.
        var battle = Load(new PointsInvulnerability { unitsPerSecond = unitsPerSecond, timeout = timeout });
        var point = Cast(battle, 1);
        TestMarch.Advance(battle, seconds);
        Attack(point, 0, 100);
        Assert.Equal((1, left), (point.owner.index, point.garrison.value));
        // Both kinds of protection are over by now: 5.5 seconds exceed the timeout of 4, and 5.2
        // seconds at 2 units each would cost more than the 10 units there were.
        TestMarch.Advance(battle, 2);
        Attack(point, 0, 100);
        Assert.Equal(0, point.owner.index);
    }

    [Theory]
    [InlineData("freeze", 7)]
    [InlineData("disable", Duration)]
    public void FrozenOrDisabledBuildingWorksAgainAfterEffect(string how, float seconds)
    {
        // The shortest and longest freeze are equal, so the end is known exactly and can be
        // checked half a second before and after.
        var battle = Load(how == "freeze" ? new PointsFreeze { minFreezeDuration = 7, maxFreezeDuration = 7 } : new PointsDisable());
        var point = Cast(battle, 2);
        TestMarch.Advance(battle, seconds - 0.5f);
        Assert.True(point.shutdown.isDisabled);
        TestMarch.Advance(battle, 1);
        Assert.False(point.shutdown.isDisabled);
    }

    /// <summary>Buildings that the player captures meanwhile are also disabled, but not those that they lose.</summary>
    [Fact]
    public void PointsDisableForPlayerDisablesAllTheirBuildings()
    {
        var battle = Load(new PointsDisableForPlayer
        {
            executeFilterEnabled = true,
            ignoreSkillFilter = true,
            executeFilter = new SkillPlayersFilter { playerFilter = PlayersModule.PlayersFilter.Enemies },
        });
        Cast(battle, 1);
        // The filter selects the enemies of the caster, so buildings 1 and 2 of player 1 are
        // disabled, wherever the skill was cast.
        Assert.Equal([false, true, true, false], battle.gameplay.points.Select(point => point.shutdown.isDisabled));
        // The two buildings swap sides: 1 goes to the caster and must work again, while 0 goes to
        // the affected player and must stop.
        battle.Take(1, 0);
        battle.Take(0, 1);
        battle.Run(1);
        Assert.Equal([true, false, true, false], battle.gameplay.points.Select(point => point.shutdown.isDisabled));
        End(battle);
        // The effect is counted on each building, so every increase needs one decrease. Buildings
        // that joined or left midway are where the two could get out of step.
        Assert.All(battle.gameplay.points, point => Assert.Equal(0, point.shutdown.values.disabledByModCount));
    }

    /// <summary>However the walls were changed, they have their old strength afterwards, also for a player who captures the building.</summary>
    [Theory]
    [InlineData(Sign.Multiply, 2, false, 2)]
    [InlineData(Sign.Add, 30, true, 1.3f)]
    [InlineData(Sign.Set, 5, false, 5)]
    public void DefenceCoefficientChangesTemporarily(Sign sign, float value, bool asPercent, float expected)
    {
        // The walls start at 1, which gives 1 * 2 = 2, 1 + 30% = 1.3, and 5 whatever the old value
        // was.
        var change = new FloatWithPercentValue { sign = sign, value = value, valueAsPercent = asPercent };
        foreach (var isTaken in new[] { false, true })
        {
            var battle = Load(new PointsDefenseCoefficient { value = change });
            var point = Cast(battle, 1);
            Assert.Equal(expected, point.defence.values.personalDefenceValue, 1e-5f);
            // Capture and normal end are separate ways out of the effect, and each has to restore
            // the value of 1. With Set, that can't be calculated back from the 5.
            if (isTaken) battle.Take(1, 0);
            else End(battle);
            Assert.Equal(1, point.defence.values.personalDefenceValue, 1e-5f);
        }
    }

    [Fact]
    public void PointsFastCaptureTakesEnemyBuildingAtOnce()
    {
        var battle = Load(new PointsFastCapture { percentUnitToSave = 0.3f });
        var (other, own) = (Cast(battle, 1), battle.gameplay.points[0]);
        // 30% of the 10 units survive the change of sides, and the building of the caster pays
        // nothing for it.
        Assert.Equal((0, 3f), (other.owner.index, other.garrison.value));
        Assert.Equal((0, 20f), (own.owner.index, own.garrison.value));
    }

    /// <summary>An army passes a tower that can't reach it without the charge.</summary>
    [Fact]
    public void ChargedTowerHasLongerRangeAndExplosiveBullets()
    {
        var effect = new PointsChargeTower
        {
            rangeCoefficient = 2, killFilter = new() { inRange = 120, ownerFilter = PlayersModule.PlayersFilter.Enemies },
        };
        // The army walks along y = -500, which is 280 away from the tower at y = -220. The usual
        // radius is 250, and the coefficient of 2 makes it 500.
        var battle = Load(match => match.Add(300, -220, 1, 30, PointInfo.Type.Tower).Add(-600, -500, 2, 60).Add(1300, -500, 2, 10), effect);
        var (tower, from, to) = (battle.gameplay.points[0], battle.gameplay.points[1], battle.gameplay.points[2]);
        var group = from.garrison.Go(to, 40)!;
        // The army comes almost level with the tower before the skill is cast. If a unit had died
        // until then, the tower would reach the route without the charge, and the test would prove
        // nothing.
        battle.RunUntil(() => group.values.deadCount > 0 || TestMarch.Units(group).Exists(unit => unit.position.x > 250));
        Assert.Equal(0, group.values.deadCount);
        TestSkill.Cast(tower.owner, tower.position);
        TestMarch.Advance(battle, 4);
        var stats = tower.owner.stats;
        // Units hit by the bullet and units killed by its explosion go to different statistics, so
        // both can be checked on their own.
        var (shot, burst) = (stats.Get(PlayerStatistic.Key.UnitsKilledByPlayerTower), stats.Get(PlayerStatistic.Key.UnitsKilledByPlayerSkills));
        Assert.InRange(shot, 2, 4);
        // The explosions must kill at least as many as the bullets do, but no more than the 40
        // units that were sent.
        Assert.InRange(burst, shot, 40);
        End(battle);
        Assert.Equal(250, tower.towerModule.range.radius.x);
    }

    [Fact]
    public void AChargedTowerWithoutOtherTargetsShootsAtBuildings()
    {
        // The enemy house is the only thing to shoot at. Minimum and maximum are both 2, so the
        // loss per shot isn't random.
        var battle = Load(match => match.Add(0, -100, 1, 10, PointInfo.Type.Tower).Add(150, -100, 2, 50), new PointsChargeTower
        {
            attackBuildings = true,
            killUnitsInBuildingPerShotMin = 2,
            killUnitsInBuildingPerShotMax = 2,
            targetedBuildingsPriority = [new() { playersFilter = PlayersModule.PlayersFilter.Enemies, typeFilter = PointInfo.Type.House }],
        });
        Cast(battle, 0);
        TestMarch.Advance(battle, 5.5f);
        // A loss of 8 to 12 units means four to six shots, which leaves some room for the
        // reloading time.
        Assert.InRange(battle.gameplay.points[1].garrison.value, 38, 42);
        End(battle);
        var left = battle.gameplay.points[1].garrison.value;
        // The charge is already over here. This call only lets more time pass, to show that the
        // tower no longer shoots at the house.
        End(battle);
        Assert.Equal(left, battle.gameplay.points[1].garrison.value);
    }

    [Fact]
    public void SpecialSkillIsActiveOnOneBuildingOnly()
    {
        var battle = Load(match => match.skills[0].skillDescription!.skillResource!.isSpecial = true, new HeroSpecial1());
        var owner = battle.players.players[0];
        Cast(battle, 0);
        // The cooldown may differ from 5 by less than 0.1, as some of it can have run down since
        // the cast.
        Assert.Equal((true, 5f), (owner.values.hasSpecialSkill, owner.values.specialSkillCooldown),
            (a, b) => a.Item1 == b.Item1 && MathF.Abs(a.Item2 - b.Item2) < 0.1f);
        // This outlasts the cooldown of 5 before the skill is cast on another building.
        TestMarch.Advance(battle, 6);
        Cast(battle, 3);
        // The second cast replaces the first: one effect is left, and it holds building 3 only.
        // Removing it from building 0 must not clear the flag of the player, which the next line
        // checks.
        Assert.Equal([3], Assert.Single(battle.skills.FindEffects<HeroSpecial1.Modificator>()).points.Select(point => point.index));
        Assert.True(owner.values.hasSpecialSkill);
        End(battle);
        Assert.False(owner.values.hasSpecialSkill);
    }
}
