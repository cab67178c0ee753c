/*
 * Checks the numbers that forges, morale and army size lead to: combat factors, speed, production
 * rate, energy from losses and the weapons that units carry. Load builds a match of two players
 * with a given number of forges for the first one, whose values the tests then set directly and
 * read back without a tick. The capture test builds its own match and advances it, because weapons
 * follow a change of forges in the next tick.
 */
using VL2.Gameplay;
using static VL2.Gameplay.GenericMoraleChangeSource;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Battles;

/// <summary>In these matches each forge adds 1 to the factors of attack and defence, and so does each level of morale.</summary>
public class PlayerStrengthTests
{
    /// <summary>
    /// Forges and morale multiply: 2 forges and 100 points give (1 + 2) * (1 + 1) = 6. Morale
    /// counts in full hundreds, so 99 points add nothing and 250 make a factor of 3. The fifth
    /// forge adds nothing either, as 15 is 3 * 5. Speed depends on morale alone: 90 * 3 = 270.
    /// </summary>
    [Theory]
    [InlineData(0, 99, 1, 1, 90)]
    [InlineData(1, 0, 2, 2, 90)]
    [InlineData(2, 100, 6, 6, 180)]
    [InlineData(5, 250, 15, 15, 270)]
    public void ForgesAndMoraleMakeAnArmyStronger(int smithies, float morale, float damage, float shield, float speed)
    {
        var player = Load(smithies).players.players[0];
        player.morale.SetMoralePoints(morale, Generic);
        var strength = player.strength;
        Assert.Equal((damage, shield, speed),
            (strength.GetDamageCoefficient(), strength.GetShieldCoefficient(PointType.House), strength.GetUnitsSpeed()));
    }

    [Fact]
    public void BattleFlagsExcludeMoraleAndForgesFromStrength()
    {
        var battle = Load(2);
        var player = battle.players.players[0];
        player.morale.SetMoralePoints(250, Generic);
        // With 2 forges and 250 points the factor would be 3 * 3 = 9, so 3 is what remains when
        // either part is left out. The flags change in a loaded battle, hence the recalculation
        // before the player's factor is read.
        battle.values.flags = BattleFlags.NoMorale;
        player.strength.RecalculateCoefficients();
        Assert.Equal(3, player.strength.GetDamageCoefficient());
        battle.values.flags = BattleFlags.NoSmithies;
        player.strength.RecalculateCoefficients();
        Assert.Equal(3, player.strength.GetDamageCoefficient());
        Assert.Equal(1, battle.players.neutral.strength.GetDamageCoefficient());
    }

    /// <summary>
    /// The rate is still 1 just below half of the limit, 0.75 at exactly half, and 0 once the limit
    /// is reached. A limit of 0 has its own outcome: no units give 1, a single unit gives 0.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(39, 80, 1)]
    [InlineData(40, 80, 0.75f)]
    [InlineData(60, 80, 0.5f)]
    [InlineData(80, 80, 0)]
    [InlineData(1, 0, 0)]
    public void ProductionSlowsDownNearTheLimit(int units, int limit, float rate)
    {
        var player = Load(0).players.players[0];
        player.values.army.currentUnitsCount = units;
        player.values.army.currentUnitsMaxCount = limit;
        Assert.Equal(rate, player.army.GetIncreaseRate());
    }

    /// <summary>
    /// Ten fallen attackers bring 2 energy apiece without morale and 1 apiece at 100 points. Fallen
    /// defenders bring none.
    /// </summary>
    [Theory]
    [InlineData(0, PlayerStatistic.Key.UnitsDeadByAttack, 20)]
    [InlineData(100, PlayerStatistic.Key.UnitsDeadByAttack, 10)]
    [InlineData(250, PlayerStatistic.Key.UnitsDeadByAttack, 0)]
    [InlineData(0, PlayerStatistic.Key.UnitsDeadByDefense, 0)]
    public void FallenAttackersGiveEnergyWhileMoraleIsLow(float morale, PlayerStatistic.Key reason, float energy)
    {
        var player = Load(0).players.players[0];
        player.morale.SetMoralePoints(morale, Generic);
        player.energy.OnUnitLost(10, reason, addEnergy: true);
        Assert.Equal(energy, player.energy.skillEnergy);
        player.energy.AddEnergy(1000);
        Assert.Equal(player.energy.maxSkillEnergy, player.energy.skillEnergy);
    }

    [Fact]
    public void ForgeCaptureChangesWeaponsInNextTick()
    {
        var battle = new TestMatch().Add(-500, 0, 1, 10).Add(500, 0, 2, 10).Add(0, 300, 0, 10, PointType.Smithy).Load();
        var (me, enemy) = (battle.players.players[0], battle.players.players[1]);
        var (home, forge) = (battle.gameplay.points[0], battle.gameplay.points[2]);
        me.MoveUnits([home], battle.gameplay.points[1], 0.5f);
        battle.AdvanceTick();

        // Three captures within one tick must count as one, with the last owner deciding who gets
        // the weapons.
        forge.capture.Catch(me);
        forge.capture.Catch(enemy);
        forge.capture.Catch(me);
        battle.AdvanceTick();
        Assert.Equal((1, 0), (home.garrison.values.weapon, battle.gameplay.points[1].garrison.values.weapon));
        Assert.Equal(5, CountTakingBetterWeapons());

        forge.capture.Catch(enemy);
        battle.AdvanceTick();
        Assert.Equal((0, 1), (home.garrison.values.weapon, battle.gameplay.points[1].garrison.values.weapon));
        Assert.Equal(0, CountTakingBetterWeapons());

        // Looks at units on the march, of either player. The 5 expected are half of the home
        // garrison of 10, and their flag must be cleared again when the forge is lost before they
        // have used it.
        int CountTakingBetterWeapons()
        {
            var count = 0;
            foreach (var group in battle.units.groups)
                foreach (var unit in group.units)
                    if (unit.values.animation.needUpgrade) count++;
            return count;
        }
    }

    private static Battle Load(int smithies)
    {
        var match = new TestMatch().Add(-500, 0, 1, 10).Add(500, 0, 2, 10);
        for (var i = 0; i < smithies; i++) match.Add(-500, 100 * (i + 1), 1, 10, PointType.Smithy);
        return match.Load();
    }
}
