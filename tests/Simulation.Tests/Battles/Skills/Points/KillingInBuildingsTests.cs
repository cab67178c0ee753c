/*
 * Checks skills that kill units inside buildings, either directly, by waves and bombs, or in
 * answer to an attack. Load builds the same four buildings for each test and stops production, so
 * every change of a garrison comes from the skill or from units that the test lets in through
 * Enter. The tests then cast for the first player, move the battle on, and compare whole garrisons
 * and kill statistics. In the assertions, building 0 is the caster's, and 1 to 3 are the enemy's.
 */
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using static Simulation.Tests.Battles.Skills.TestSkill;
using static Simulation.Tests.Battles.TestMarch;
using static VL2.Gameplay.PlayerStatistic.Key;

namespace Simulation.Tests.Battles.Skills;

/// <summary>The first player owns the house on the left, the second the three others. No units are produced.</summary>
public class KillingInBuildingsTests
{
    [Theory]
    [InlineData("half", 4)]
    [InlineData("more than all", 0)]
    [InlineData("less than nobody", 7)]
    [InlineData("most, by a bomb", 2)]
    [InlineData("most, by one of many bombs", 2)]
    [InlineData("half, one after the other", 4)]
    [InlineData("some, by a whirlwind", 2)]
    [InlineData("one for each hailstone", 3)]
    public void EachKillingSkillKillsItsShareOfGarrison(string effect, int left)
    {
        // The shares apply to 7 units. Half of them is 3.5, of which 3 die, so partial units
        // survive. Shares above 1 or below 0 stop at all or none. The whirlwind kills 1.5 per
        // second for 3 seconds, 4.5 in total, and leaves 2, while four hailstones with one kill
        // each leave 3.
        var battle = Load([effect switch
        {
            "half" => new PointsKillUnitsPercent { destroyPartOfUnits = 0.5f },
            "more than all" => new PointsKillUnitsPercent { destroyPartOfUnits = 1.5f },
            "less than nobody" => new PointsKillUnitsPercent { destroyPartOfUnits = -0.2f },
            "most, by a bomb" => new PointsBomb(),
            "most, by one of many bombs" => new PointsManyBombs { dropTime = 1 },
            "half, one after the other" => new PointsKillContinuous { percentDestroyTotal = 0.5f },
            "some, by a whirlwind" => new UnitsTornado { killUnitsPerSecond = 1.5f, maximumUnitsToKill = -1, houseFilter = new() { inRange = 50 } },
            "one for each hailstone"
                => new UnitsBlizzardRain
                {
                    bulletsCount = 4, explosionPositions = [default], pointKillPerBullet = 1, pointsFilter = new() { inRange = 50 },
                },
            _ => throw new NotSupportedException(effect),
        }], duration: 3);
        var target = Point(battle, 1);
        // An odd number shows how each skill rounds, which the usual 20 would hide.
        target.garrison.value = 7;
        Cast(battle.players.players[0], target.position);
        // A second longer than the skill, so that the gradual effects have finished, too.
        Advance(battle, 4);
        Assert.Equal(left, target.garrison.value);
        // The same deaths are booked for the victim, for the caster, and for the skill slot. The
        // last one is the first slot, as the match has only one skill.
        Assert.Equal((7 - left, 7 - left),
            (target.owner.stats.Get(UnitsDeadBySkills), battle.players.players[0].stats.Get(UnitsKilledByPlayerSkills)));
        Assert.Equal(7 - left, battle.players.players[0].stats.Get(SkillSlot1AffectedUnits));
    }

    [Fact]
    public void PointsKillContinuousDisablesBuildingMeanwhile()
    {
        // Half of 20 units in 5 seconds makes one death every half second, so after 2.1 seconds 4
        // have died and 16 are left.
        var battle = Load([new PointsKillContinuous { percentDestroyTotal = 0.5f }], duration: 5);
        var target = Point(battle, 1);
        Cast(battle.players.players[0], target.position);
        Advance(battle, 2.1f);
        Assert.Equal((16, true), (target.garrison.value, target.shutdown.isDisabled));
        // The new owner is the caster. The killing must stop with the capture, so the 16 stay, and
        // the building works again before the 5 seconds are over.
        battle.Take(1, 0);
        Advance(battle, 2);
        Assert.Equal((16, false), (target.garrison.value, target.shutdown.isDisabled));
    }

    /// <summary>Both kinds of waves start at the house on the right, a second after an army has left it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void BombWaveKillsEnemiesAroundIt(bool isOneOfMany)
    {
        // The wave begins with a radius of 10 and has to spread to catch the army, which is
        // already on its way.
        var wave = new SkillUnitsFilter { inRange = 10, rangeVelocity = 400, ownerFilter = PlayersModule.PlayersFilter.Enemies };
        // No share of the garrison is killed, so that the wave alone is tested. Both variants
        // start it after one second, one by its delay and the other by the time the bomb drops.
        var battle = Load([isOneOfMany ? new PointsManyBombs
        {
            killPercent = 0, dropTime = 1, waveFilter = wave,
        } : new PointsBomb { killPercent = 0, waveDelay = 1, waveFilter = wave }], duration: 2);
        var group = Send(battle, 8, from: 1, to: 0);
        Cast(battle.players.players[0], Point(battle, 1).position);
        Advance(battle, 1.2f);
        Assert.Equal(8, group.countWithoutDead);
        // This also moves the battle on, and the wave reaches the army meanwhile.
        AssertRepeatable(battle, 40);
        Assert.Equal(0, group.countWithoutDead);
    }

    [Fact]
    public void ManyBombsFallOneAfterTheOther()
    {
        // There is no limit to one building here, so the bombs fall on all three enemy buildings
        // and spare the caster's.
        var battle = Load([new PointsManyBombs()], duration: 10, filter: new SkillPointsFilter { ownerFilter = PlayersModule.PlayersFilter.Enemies });
        Cast(battle.players.players[0], default);
        foreach (var expected in new[] { "20 20 20", "5 20 20", "5 5 20", "5 5 5" })
        {
            // The checks come at 2.42, 3.74, 5.06 and 6.38 seconds, and the bombs fall at about
            // 2.5, 3.8 and 5.1. Each check is thus just before the next bomb, and changing a step
            // easily moves it past one.
            Advance(battle, 1.32f); // every 1.3 seconds after the first one, which takes 2.5
            if (expected == "20 20 20") Advance(battle, 1.1f);
            Assert.Equal(expected, string.Join(' ', battle.gameplay.points.Skip(1).Select(point => point.garrison.value)));
        }
    }

    /// <summary>Six have died within the time that counts, one too late.</summary>
    [Fact]
    public void SoulsOfDeadAttackersKillUnitsInEnemyBuildings()
    {
        var souls = new PointsEvilSouls
        {
            damageFilter = new() { ownerFilter = PlayersModule.PlayersFilter.Enemies }, count = 2, collectUnitsDuration = 1,
        };
        var battle = Load([souls], duration: 3);
        var (own, enemy) = (Point(battle, 0), battle.players.players[1]);
        Cast(own.owner, own.position);
        battle.Run(1);
        // Six attackers die against 20 defenders and leave 14. They all fall within the second in
        // which souls are collected.
        own.Enter(enemy, 6);
        Advance(battle, 1.2f);
        // This attacker comes 1.2 seconds later, too late to be collected. It still costs a
        // defender, hence 13.
        own.Enter(enemy, 1);
        Assert.Equal([13, 20, 20, 20], battle.gameplay.points.Select(point => point.garrison.value));
        AssertRepeatable(battle, 150);
        // The six souls are split between two buildings, 3 for each. These are 1 and 3, about 500
        // and 583 away from the caster's building, while 2 is 1000 away.
        Assert.Equal([13, 17, 20, 17], battle.gameplay.points.Select(point => point.garrison.value));
        Assert.Equal(6, own.owner.stats.Get(UnitsKilledByPlayerSkills));
    }

    [Fact]
    public void RevengeStrikesCapturerOfBuildingOnce()
    {
        var battle = Load([new PointsRevenge()], duration: 10);
        var own = Point(battle, 0);
        var (player, enemy) = (own.owner, battle.players.players[1]);
        Cast(player, own.position);
        battle.Run(1);
        // 45 attackers defeat the 20 defenders, and 25 of them take the building.
        own.Enter(enemy, 45);
        Assert.Equal((enemy, 25), (own.owner, own.garrison.value));
        battle.Run(1);
        // The 20 fallen defenders strike back, 25 - 20 = 5, which isn't enough to win the building
        // again.
        Assert.Equal((enemy, 5), (own.owner, own.garrison.value));
        own.Enter(player, 2); // attackers who die don't count
        battle.Run(5);
        Assert.Equal((enemy, 3), (own.owner, own.garrison.value));
    }

    [Fact]
    public void UnitsRevivedByRevengeArentRevivedAgain()
    {
        var battle = Load([new PointsRevenge()], duration: 10);
        var own = Point(battle, 0);
        var (player, enemy) = (own.owner, battle.players.players[1]);
        Cast(player, own.position);
        battle.Run(1);
        // Only 5 attackers are left after the capture, so the 20 who strike back win with 15.
        own.Enter(enemy, 25);
        battle.Run(1);
        Assert.Equal((player, 15), (own.owner, own.garrison.value));
        // These 15 have been revived once already. They fall to 18 attackers, and the 3 who remain
        // must not be struck again although the skill still runs.
        own.Enter(enemy, 18);
        battle.Run(5);
        Assert.Equal((enemy, 3), (own.owner, own.garrison.value));
    }

    private static Battle Load(SkillModificatorInfoBase[] effects, float duration, SkillFilterBase? filter = null)
    {
        // Without a filter of its own, a test hits just the building nearest to the place of the
        // cast. The others are at least 300 away from it, beyond the range of 100.
        var card = Card(filter ?? new SkillPointsFilter { inRange = 100, oneNearest = true }, duration, effects);
        var match = new TestMatch { skills = [card] }.Add(-500, 0, 1, 20).Add(0, 0, 2, 20).Add(500, 0, 2, 20).Add(0, 300, 2, 20);
        // This changes the description of the match, so it has to happen before the match is
        // loaded.
        match.ChangeBuildings(building => building.increaseTime = 0);
        return match.Load();
    }
}
