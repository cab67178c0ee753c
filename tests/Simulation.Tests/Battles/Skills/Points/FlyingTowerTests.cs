/*
 * Checks a temporary tower in the air that shoots at enemies and strengthens its owner's buildings
 * nearby. Load creates a first player with 500 units and an enemy, and gives both the skill for 4
 * seconds. Most tests send the army off, let it march for 5 seconds so that it is within range,
 * cast and then count the dead in the players' statistics.
 */
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

public class FlyingTowerTests
{
    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, 8)]
    public void FlyingTowerShootsEnemiesOnlyWhileActive(int caster, int killed)
    {
        var battle = Load();
        TestMarch.Send(battle, 500);
        Advance(battle, 5);
        // The player with index 1 - caster casts. For 0 that is the enemy of the army, whose tower
        // kills 2 * 4 = 8 units; for 1 it is the army's owner, whose tower spares his own units.
        TestSkill.Cast(battle.players.players[1 - caster], default);
        Advance(battle, 4);
        var dead = CountDead();
        // The last bullet may still be in the air, so one kill can be missing.
        Assert.InRange(dead, killed - 1, killed);
        Advance(battle, 4);
        Assert.InRange(CountDead() - dead, 0, 1); // killed by the last bullet

        float CountDead() => battle.players.players[0].stats.Get(PlayerStatistic.Key.UnitsDeadByTower);
    }

    /// <summary>The second flying tower is beyond the range of the first.</summary>
    [Fact]
    public void EachFlyingTowerShootsWithinItsOwnRange()
    {
        var battle = Load();
        var caster = battle.players.players[1];
        TestMarch.Send(battle, 500);
        Advance(battle, 5);
        for (var i = 1; i <= 2; i++)
        {
            // The two places are 400 apart and each range is 150, so the ranges don't overlap.
            TestSkill.Cast(caster, new(i == 1 ? -300 : 100, 0));
            // 5.5 seconds outlast the tower's 4 seconds and the cooldown of 5. Each round adds 7
            // or 8 kills, which makes 14 to 16 after the second.
            Advance(battle, 5.5f);
            Assert.InRange(caster.stats.Get(PlayerStatistic.Key.UnitsKilledByPlayerTower), 7 * i, 8 * i);
        }
    }

    [Fact]
    public void FlyingTowerIsRepeatableAfterRollback()
    {
        var battle = Load();
        TestMarch.Send(battle, 500);
        Advance(battle, 5);
        TestSkill.Cast(battle.players.players[1], new(-200, 0));
        TestSkill.AssertRepeatable(battle, 200);
        // Without any kills, the repetition would prove nothing about the shooting.
        Assert.NotEqual(0, battle.players.players[1].stats.Get(PlayerStatistic.Key.UnitsKilledByPlayerTower));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void FlyingTowerStrengthensOwnBuildingsNearby(bool falls)
    {
        var battle = Load();
        var (near, far) = (Point(battle, 0), Point(battle, 1));
        var usual = near.defence.GetFullDefenseCoefficient();
        TestSkill.Cast(near.owner, near.position);
        Advance(battle, 1);
        // The additional 0.5 makes a factor of 1.5, but only for the building within 150 of the
        // tower.
        Assert.Equal((usual * 1.5f, usual), (near.defence.GetFullDefenseCoefficient(), far.defence.GetFullDefenseCoefficient()));
        // A captured building loses the bonus at once, although the tower is still active.
        // Otherwise the bonus ends with the tower, after 1 + 4 = 5 seconds.
        if (falls) battle.Take(0, 1);
        else Advance(battle, 4);
        Assert.Equal(1, near.defence.values.flyingTowerDefenseCoefficient);
        Assert.Equal(falls, battle.skills.FindEffects<PositionFlyingTower.Modificator>().Count > 0);
    }

    private static Battle Load()
    {
        var tower = new PositionFlyingTower
        {
            range = 150,
            shotsPerSecond = 2,
            bulletVelocity = 600,
            defenseFilter = new() { inRange = 150, ownerFilter = PlayersModule.PlayersFilter.Me },
            additionalDefenseCoefficient = 0.5f,
        };
        return TestMarch.Create(500, match => match.Add(500, 400, 2, 20).skills = [TestSkill.Card(new SkillPositionFilter(), 4, tower)]);
    }
}
