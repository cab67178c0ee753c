using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scripts;
using static Simulation.Tests.Battles.Skills.TestSkill;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Tests skills that move units off their route.</summary>
public class UnitWaysTests
{
    [Fact]
    public void UnitsGravityLiftsAndKillsUnits()
    {
        var (battle,
            unit) = CastOnArmy([new UnitsGravity { minFlyDuration = 0.5f, maxFlyDuration = 0.5f, dropDuration = 0.5f, killProbability = 1 }]);
        var ground = unit.position.y;
        Advance(battle, 0.8f);
        Assert.Equal((100, 100), (unit.height, unit.position.y - ground));
        Advance(battle, 0.6f);
        Assert.InRange(unit.height, 10, 60);
        Assert.False(unit.values.isDead);
        Advance(battle, 0.4f);
        Assert.True(unit.values.isDead);
        Assert.Equal(1, battle.players.players[1].stats.Get(PlayerStatistic.Key.UnitsKilledByPlayerSkills));
    }

    [Fact]
    public void TowersIgnoreUnitsHeldBySkill()
    {
        var flight = new UnitsGravity { minFlyDuration = 10, maxFlyDuration = 10, killProbability = 0 };
        var battle = new TestMatch { skills = [Card(new SkillUnitsFilter(), 1, flight)] }
            .Add(-500, 0, 1, 20).Add(500, 0, 2, 20).Add(0, 100, 2, 10, PointInfo.Type.Tower).Load();
        var group = Send(battle, 9);
        battle.RunUntil(() => battle.gameplay.points[2].towerModule.values.killCount > 0);
        Cast(battle.players.players[1], default);
        Advance(battle, 1); // for bullets that were already in the air
        var before = group.countWithoutDead;
        Advance(battle, 8);
        Assert.Equal(before, group.countWithoutDead);
        Advance(battle, 4);
        Assert.True(group.countWithoutDead < before);
    }

    /// <summary>Units that turn around become a new group, whose route ends where they came from.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ReversedUnitsReturnAsNewGroup(bool isFleeing)
    {
        var (battle, unit) = CastOnArmy([isFleeing ? new UnitsWormReverse { unitsSpeedMin = 2, unitsSpeedMax = 2 } : new UnitsReverse()], units: 12);
        var (id, place) = (unit.id, unit.position.x);
        Advance(battle, 0.9f);
        Assert.Equal(unit, battle.units.GetUnitById(id));
        Assert.Equal(isFleeing ? 180 * 0.9f : 90 * 0.9f, place - unit.position.x, 5f);
        Assert.Equal((Point(battle, 0), 12), (unit.group.toPoint, unit.group.values.count));
        Assert.Equal(battle.currentState.lists.value.groups.first, battle.currentState.lists.value.groups.last);
        var before = Point(battle, 0).garrison.value;
        Advance(battle, 5);
        Assert.True(Point(battle, 0).garrison.value >= before + 12);
    }

    [Fact]
    public void SandStormScattersUnitsAndMakesThemNeutral()
    {
        var (battle, unit) = CastOnArmy([new UnitsSandStorm { effectChance = 1 }], units: 12, range: 300);
        Advance(battle, 0.5f);
        Assert.True(unit.visibility.invisible);
        var army = Units(unit.group);
        Advance(battle, 0.9f);
        Assert.All(army, each =>
        {
            Assert.False(each.visibility.invisible);
            Assert.True(each.owner.info.isNeutral);
            Assert.InRange(each.position.x, -300, 300);
            Assert.True(each.pace.GetSpeed() > 0);
        });
        Assert.True(army.Select(each => each.group.toPoint).Distinct().Count() == 2);
    }

    /// <summary>Whatever skills do to units, late commands and rollbacks must lead to the same match.</summary>
    [Fact]
    public void UnitEffectsAreInSyncOnAllMachines()
    {
        SkillModificatorInfoBase[][] cards =
        [
            [new UnitsSpeedCoefficient { value = Times(2), stage1Duration = 0.5f, stage2SpeedMod = Times(0.8f) }, new UnitsReverse()],
            [new UnitsFreeze { minFreezeDuration = 1, maxFreezeDuration = 2 }, new UnitsSlowdown2 { slowdownCoefficient = 1.2f }, new UnitsDisarm()],
            [new UnitsGravity(), new UnitsAddSmithyLevel { smithyLevelIncrease = 1, pointsFilter = new() { inRange = 500 } }],
            [new UnitsSandStorm { effectChance = 0.5f }, new UnitsAttack()],
            [new UnitsWormReverse(), new UnitsThrowBack(),
                new UnitsRage { rageCoefficientMods = [new() { unitMods = [new() { chance = 1, amountLimit = 3 }, new() { chance = 1 }] }] }],
        ];
        Assert.Null(new SyncCheck(host => new TestMatch
        {
            host = host,
            isMultiplayer = true,
            skills = [.. cards.Select(effects => Card(new SkillUnitsFilter { inRange = 600 }, 1, effects))],
        }.Add(-500, 0, 1, 40).Add(500, 0, 2, 40).Add(0, 300, 1, 40).Add(0, -300, 2, 40).Create(), seed: 5, ticks: 2000).FindDifference());
    }
}
