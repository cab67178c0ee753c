using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using static Simulation.Tests.Battles.Skills.TestSkill;
using static Simulation.Tests.Battles.TestMarch;
using static VL2.Database.SkillEffectInfo;

namespace Simulation.Tests.Battles.Skills;

public class UnitEffectsTests
{
    /// <summary>Effects, with the speed half a second after the cast, and after the end of the effect.</summary>
    [Theory]
    [InlineData("slow area", 0.5f, 1)]
    [InlineData("two slow areas", 0.25f, 1)]
    [InlineData("stiff legs", 0.5f, 0.5f)]
    [InlineData("very stiff legs", 1 / 3f, 1 / 3f)]
    [InlineData("haste", 2, 2)]
    [InlineData("haste, then weariness", 2, 0.5f)]
    [InlineData("frost", 0, 1)]
    [InlineData("push", -4, 1)]
    [InlineData("frost, then a push", 0, 1)]
    [InlineData("fast area", 1.5f, 1)]
    [InlineData("rage", 1.5f, 1.5f)]
    [InlineData("haste, but disarmed", 1, 1)]
    [InlineData("floating", 0, 1)]
    [InlineData("storm", 0, 1)]
    [InlineData("smoke", 0.7f, 1)]
    public void EachEffectChangesUnitSpeedAsExpected(string effect, float during, float after)
    {
        var (battle, unit) = CastOnArmy(effect switch
        {
            "slow area" => [new UnitsSlowdown { slowdownCoefficient = 2 }],
            "two slow areas" => [new UnitsSlowdown { slowdownCoefficient = 2 }, new UnitsSlowdown { slowdownCoefficient = 2 }],
            "stiff legs" => [new UnitsSlowdown2 { slowdownCoefficient = 2 }],
            "very stiff legs" => [new UnitsSlowdown2 { slowdownCoefficient = 10 }],
            "haste" => [new UnitsSpeedCoefficient { value = Times(2) }],
            "haste, then weariness" => [new UnitsSpeedCoefficient { value = Times(2), stage2SpeedMod = Times(0.5f), stage1Duration = 1.5f }],
            "frost" => [new UnitsFreeze { minFreezeDuration = 1.1f, maxFreezeDuration = 1.1f }],
            "push" => [new UnitsThrowBack { timeBack = 4, duration = 1 }],
            "frost, then a push" => [new UnitsFreeze { minFreezeDuration = 1.1f, maxFreezeDuration = 1.1f }, new UnitsThrowBack { duration = 1 }],
            "fast area" => [new UnitsSpeedInAreaCoefficient { speedCoefficient = 1.5f }],
            "rage" => [new UnitsRage { speedCoefficient = Times(1.5f) }],
            "haste, but disarmed" => [new UnitsSpeedCoefficient { value = Times(2) }, new UnitsDisarm()],
            "floating" => [new UnitsGravity { minFlyDuration = 0.2f, maxFlyDuration = 0.3f, dropDuration = 0.5f, killProbability = 0 }],
            "storm" => [new UnitsSandStorm()],
            "smoke" => [new PositionBlindTowers()],
            _ => throw new NotSupportedException(effect),
        });
        Advance(battle, 0.5f);
        Assert.Equal(during, MeasureSpeed(), 0.001f);
        Advance(battle, 1.5f);
        Assert.Equal(after, MeasureSpeed(), 0.001f);

        float MeasureSpeed()
        {
            var before = unit.values.currentDistance;
            battle.AdvanceTick();
            return (unit.values.currentDistance - before) / (90 * TickTime);
        }
    }

    [Fact]
    public void UnitHalosShowActiveEffects()
    {
        var (battle, unit) = CastOnArmy(
        [
            new UnitsSlowdown { auraType = EffectType.Slowdown, useScale = true, scale = Times(1.5f) },
            new UnitsAttackCoefficient { value = Times(1.5f), auraType = EffectType.Rage },
            new UnitsFreeze { minFreezeDuration = 1.5f, maxFreezeDuration = 1.5f, auraType = EffectType.Freeze },
        ]);
        battle.AdvanceTick();
        Assert.Equal((true, true, true), ReadHalos());
        Advance(battle, 1.2f); // the area's effect is over
        Assert.Equal((false, true, true), ReadHalos());
        Advance(battle, 0.5f);
        Assert.Equal((false, true, false), ReadHalos());
        Assert.Equal((1.5f, 1.5f), (unit.values.attackCoefficient, unit.values.scaleFactor));

        (bool, bool, bool) ReadHalos()
        {
            var halos = unit.values.halos;
            return (halos.Has(EffectType.Slowdown), halos.Has(EffectType.Rage), halos.Has(EffectType.Freeze));
        }
    }

    [Theory]
    [InlineData(0.5f, false)]
    [InlineData(3, true)]
    public void SpeedUpHaloEndsWhenUnitsBecomeSlower(float speedLater, bool isSeen)
    {
        var haste = new UnitsSpeedCoefficient
        {
            value = Times(2), stage2SpeedMod = Times(speedLater), stage1Duration = 0.5f, auraType = EffectType.SpeedUp,
        };
        var (battle, unit) = CastOnArmy([haste]);
        Advance(battle, 1);
        Assert.Equal(isSeen, unit.values.halos.Has(EffectType.SpeedUp));
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void SlowedUnitsUseCrawlAnimation(bool isArea, bool creepsOn)
    {
        var (battle, unit) = CastOnArmy([isArea ? new UnitsSlowdown { slowdownCoefficient = 2 } : new UnitsSlowdown2 { slowdownCoefficient = 2 }]);
        Advance(battle, 0.5f);
        Assert.True(unit.values.zone.HasFlag(ZoneType.UseCrawlAnimation));
        Advance(battle, 1); // the area's effect is over
        Assert.Equal(creepsOn, unit.values.zone.HasFlag(ZoneType.UseCrawlAnimation));
        unit.Dispel();
        Advance(battle, 0.1f);
        Assert.False(unit.values.zone.HasFlag(ZoneType.UseCrawlAnimation));
    }

    [Fact]
    public void FreezeHaloEndsAlsoForUnitsInAmbush()
    {
        var (battle, unit) = CastOnArmy([new UnitsFreeze { auraType = EffectType.Freeze }, new UnitsDeposit { auraType = EffectType.Ambush }]);
        Advance(battle, 1.2f);
        Assert.True(unit.values.halos.isEmpty);
    }

    [Fact]
    public void SkillWithoutDurationStillChangesUnits()
    {
        var (battle, unit) = CastOnArmy([new UnitsAttackCoefficient { value = Times(2) }], duration: 0);
        battle.Run(3);
        Assert.Equal(2, unit.values.attackCoefficient);
        Assert.Empty(battle.skills.FindEffects<UnitsAttackCoefficient.Modificator>());
    }

    [Fact]
    public void UnitsAddSmithyLevelAppliesToUnitsAndBuildingsInArea()
    {
        var (battle, unit) = CastOnArmy(
        [
            new UnitsFreeze { minFreezeDuration = 0.5f, maxFreezeDuration = 0.5f },
            new UnitsAddSmithyLevel { smithyLevelIncrease = 2, pointsFilter = new() { inRange = 600, typeFilter = PointInfo.Type.House } },
        ]);
        for (var i = 0; i < 25; i++)
        {
            battle.AdvanceTick();
            Assert.Equal((2, 2), (unit.values.actualAdditionalSmithyLevel, Point(battle, 0).defence.values.additionalSmithyLevel));
        }
        Advance(battle, 0.5f);
        Assert.Equal((0, 0), (unit.values.actualAdditionalSmithyLevel, Point(battle, 0).defence.values.additionalSmithyLevel));
    }

    [Fact]
    public void NoMoreUnitsAreArmedThanTheSkillSays()
    {
        var (battle, unit) = CastOnArmy([new UnitsAttack { maxCount = 3, attackOnMove = false, duration = 1 }], units: 8);
        Advance(battle, 0.5f);
        Assert.Equal([0, 0, 0, 90, 90, 90, 90, 90], Units(unit.group).Select(each => MathF.Round(each.pace.GetSpeed())));
        Advance(battle, 1);
        Assert.All(Units(unit.group), each => Assert.Equal(90, each.pace.GetSpeed(), 0.01f));
    }

    [Fact]
    public void UnitsRageRespectsAmountLimitOfItsBonuses()
    {
        var (battle, unit) = CastOnArmy([new UnitsRage
        {
            useScale = true,
            attackCoefficient = Times(1.5f),
            rageCoefficientMods =
            [
                new() { playersFilter = PlayersModule.PlayersFilter.Me },
                new()
                {
                    unitMods =
                    [
                        new() { chance = 1000, attackMod = Times(3), scaleMod = Times(2), amountLimit = 2 },
                        new() { chance = 1, attackMod = Times(2), baseOnSkillValue = true },
                    ],
                },
            ],
        }], units: 5);
        battle.AdvanceTick();
        Assert.Equal([(3, 2), (3, 2), (3, 1), (3, 1), (3, 1)],
            Units(unit.group).Select(each => (each.values.attackCoefficient, each.values.scaleFactor)));
    }
}
