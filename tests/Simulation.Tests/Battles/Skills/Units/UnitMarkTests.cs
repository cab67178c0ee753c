using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Units;
using static Simulation.Tests.Battles.Skills.TestMeeting;
using static Simulation.Tests.Battles.Skills.TestSkill;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Tests effects on units that continue after the skill has ended.</summary>
public class UnitMarkTests
{
    [Fact]
    public void KillAuraKillsNearbyEnemiesAndShieldsItsUnits()
    {
        var meeting = new TestMeeting(new UnitsKillAura { killAuraDuration = 3, auraFilter = Enemies(60), attackCoefficient = Times(2) },
            duration: 0);
        var berserk = Units(meeting.own)[0];
        Assert.Equal(2, berserk.values.attackCoefficient);
        Advance(meeting.battle, 2.5f);
        Assert.Equal((0, 5), (CountDead(meeting.own), CountDead(meeting.foreign)));
        Assert.Equal(5, meeting.player.stats.Get(PlayerStatistic.Key.UnitsKilledByPlayerSkills));
        Assert.False(Strike());
        Advance(meeting.battle, 0.6f);
        Assert.Equal(1, berserk.values.attackCoefficient);
        Assert.True(Strike());

        bool Strike() => berserk.Kill(PlayerStatistic.Key.UnitsDeadByTower, default);
    }

    /// <summary>One of the units is hit after 2 seconds, the others never.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void HitShortensKillAuraOfUnit(bool isEndless, bool othersGoOn)
    {
        var meeting = new TestMeeting(new UnitsKillAura { killAuraDuration = 3, auraHasInfiniteDuration = isEndless }, duration: 0);
        var (struck, other) = (Units(meeting.own)[0], Units(meeting.own)[1]);
        Advance(meeting.battle, 2);
        Assert.False(struck.Kill(PlayerStatistic.Key.UnitsDeadByTower, default));
        Advance(meeting.battle, 0.6f);
        Assert.Equal((false, true), (struck.marks.isShielded, other.marks.isShielded));
        Advance(meeting.battle, 0.6f);
        Assert.Equal(othersGoOn, other.marks.isShielded);
    }

    /// <summary>Once the armies have passed each other, the enemies are behind these units.</summary>
    [Theory]
    [InlineData(3, true)]
    [InlineData(5.5f, false)]
    public void ChargedUnitsShootOnlyEnemiesAhead(float castAt, bool shoots)
    {
        var meeting = new TestMeeting(new UnitsCharge(), castAt, duration: 0);
        Advance(meeting.battle, 2);
        Assert.Equal((0, shoots), (CountDead(meeting.own), CountDead(meeting.foreign) > 0));
    }

    /// <summary>Units that die in the fight for a building don't reduce their side's morale.</summary>
    [Theory]
    [InlineData("dies on its way", 50)]
    [InlineData("arrives at an enemy", 50)]
    [InlineData("arrives at home", 0)]
    public void SacrificedUnitRaisesMoraleOnlyIfItDies(string end, float morale)
    {
        var battle = Create(setUp: match => match.skills = [Card(new SkillUnitsFilter(), 0, new UnitsSacrifice { moralePointsPerUnits = 50 })]);
        var group = Send(battle, 1, to: end == "arrives at home" ? 2 : 1);
        Advance(battle, 1);
        Cast(group.owner, default);
        battle.Run(2);
        var player = group.owner;
        if (end == "dies on its way") Units(group)[0].Kill(PlayerStatistic.Key.UnitsDeadByTower, default);
        else battle.RunUntil(() => group.values.count == 0);
        Assert.Equal(morale, player.morale.moralePoints);
    }

    /// <summary>Ten units leave the building. Those who are still alive when the skill ends are spared.</summary>
    [Theory]
    [InlineData(100, 5, 10)]
    [InlineData(3, 5, 3)]
    [InlineData(100, 0.7f, 0)]
    public void UnitsLeavingADoomedBuildingDie(int most, float duration, int dead)
    {
        var curse = new PointsKillLeavingUnits { maximumUnitsToKill = most };
        var battle = Create(setUp: match => match.skills = [Card(new SkillPointsFilter { inRange = 50 }, duration, curse)]);
        Cast(battle.players.players[1], Point(battle, 0).position);
        battle.Run(2);
        var group = Send(battle, 10);
        Advance(battle, 3);
        Assert.Equal(dead, CountDead(group));
        Assert.Equal(dead == 10, battle.skills.FindEffects<PointsKillLeavingUnits.Modificator>().Count > 0);
    }

    /// <summary>
    /// The skills in the first three slots help an army and disable buildings. The fourth one ends all that, except the third one's effect.
    /// </summary>
    [Fact]
    public void UnitsDespell2EndsEffectsOfOtherSkills()
    {
        var (units, points) = (new SkillUnitsFilter(), new SkillPointsFilter { inRange = 50 });
        var battle = Create(setUp: match => match.skills =
        [
            Card(units, 20, new UnitsAttackCoefficient { value = Times(2) }, new UnitsInvisibility(), new UnitsCharge(), new PositionFlyingTower()),
            Card(points, 20, new PointsWarChains()),
            Card(points, 20, new PointsStopTower()),
            Card(units, 0, new UnitsDespell2 { skillMaxSlotId = 1, pointsFilter = new() }),
        ]);
        var (group, illusion) = (Send(battle, 1), Send(battle, 1, 1, 0));
        illusion.SetFlag(UnitGroup.GroupFlags.IsFake, true);
        Advance(battle, 1);
        var player = group.owner;
        Cast(player, default);
        for (var slot = 1; slot < 3; slot++) Cast(player, Point(battle, 2).position, slot);
        battle.Run(2);
        var unit = Units(group)[0];
        Assert.Equal((2, true, true, true),
            (unit.values.attackCoefficient, unit.visibility.invisible, Point(battle, 2).isLocked, Point(battle, 2).towerModule.isBlind));
        Cast(player, default, 3);
        battle.Run(2);
        Assert.Equal((1, false, false, true),
            (unit.values.attackCoefficient, unit.visibility.invisible, Point(battle, 2).isLocked, Point(battle, 2).towerModule.isBlind));
        Assert.Empty(battle.skills.FindEffects<PositionFlyingTower.Modificator>());
        Assert.Equal(0, unit.values.marks.first);
        Assert.Empty(Units(illusion));
    }

    /// <summary>The towers that the skill itself disables stay disabled, even though it ends the effects of others there.</summary>
    [Fact]
    public void UnitsDespell2DoesntEndItsOwnEffects()
    {
        var points = new SkillPointsFilter();
        var battle = Create(setUp: match => match.skills =
        [
            Card(points, 20, new PointsWarChains()),
            Card(new SkillUnitsFilter(), 20, new UnitsDespell2 { skillMaxSlotId = 1, pointsFilter = points },
                new PointsStopTower { ignoreSkillFilter = true, executeFilterEnabled = true, executeFilter = points }),
        ]);
        for (var slot = 0; slot < 2; slot++)
        {
            Cast(Point(battle, 1).owner, default, slot);
            battle.Run(2);
        }
        Assert.Equal((false, true), (Point(battle, 2).isLocked, Point(battle, 2).towerModule.isBlind));
    }
}
