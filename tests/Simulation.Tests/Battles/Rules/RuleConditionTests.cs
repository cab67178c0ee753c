using Simulation.Tests.Battles.Skills;
using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay;
using static Simulation.Tests.Battles.Rules.TestRule;
using static VL2.Gameplay.PlayerStatistic.Key;
using PlayerEnergy = VL2.Database.CustomRules.PlayerEnergy;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Battles.Rules;

/// <summary>The player has 60 units, a house, a tower and a forge, and has lost 6 units. The enemy has 20 units and a house.</summary>
public class RuleConditionTests
{
    public static TheoryData<ICustomCondition, bool> conditions => new()
    {
        { new PlayerStatEveryValue { key = UnitsDeadByAttack, everyValue = 3 }, true },
        { new PlayerStatEveryValue { key = UnitsDeadByAttack, everyValue = 4 }, false },
        { new PlayerStatEveryValue { key = SkillSlot1, everyValue = 5 }, true },
        { new PlayerStatEveryValue { key = SkillSlot1, everyValue = 5, skipZeroCount = true }, false },
        { new PlayerStatExactValue { key = UnitsDeadByAttack, exactValue = 6 }, true },
        { new PlayerStatExactValue { key = UnitsDeadByAttack, exactValue = 3 }, false },
        { new SmithyCountCheck { condition = Comparison.GreaterOrEqual, value = 1 }, true },
        { new SmithyCountCheck { condition = Comparison.Less, value = 1 }, false },
        { new PointsCountCheck { pointTypes = PointType.House | PointType.Tower, value = 2 }, true },
        { new PointsCountCheck { pointTypes = PointType.All, condition = Comparison.NotEqual, value = 3 }, false },
        { new PointsCountCheck { condition = Comparison.GreaterOrEqual }, false },
        { new MyVsEnemiesUnitsCountCheck { condition = Comparison.Greater }, true },
        { new MyVsEnemiesSmithyCountCheck { condition = Comparison.LessOrEqual }, false },
        { new MyVsEnemiesMoralePointsCheck { condition = Comparison.Equal }, true },
        { new MyVsEnemiesPointsCountCheck { condition = Comparison.Greater, pointTypes = PointType.Tower | PointType.Smithy }, true },
        { new MyVsEnemiesPointsCountCheck { condition = Comparison.Greater, pointTypes = PointType.Tower | PointType.House }, false },
    };

    [Theory]
    [MemberData(nameof(conditions))]
    public void ARuleCountsOnlyWhileItsConditionHolds(ICustomCondition condition, bool isFulfilled)
    {
        // The second rule is checked before any player has a building.
        var battle = Start(new UnitsAttack { factor = 2, condition = condition }, new Passive { condition = condition });
        battle.Me().stats.Set(UnitsDeadByAttack, 6);
        battle.Run(1);
        Assert.Equal(isFulfilled ? 2 : 1, battle.Me().customRules.army.GetWholeAttack(1));
    }

    /// <summary>The times at which a rule applies, and those of the first ten ticks in which it does.</summary>
    public static TheoryData<TimeSlots.Item[], int[]> times => new()
    {
        { [], [0, 1, 2, 3, 4, 5, 6, 7, 8, 9] },
        { [new() { checkTime = true, from = 33, to = 100 }], [1, 2, 3] },
        { [new() { enableIteration = true, enableEveryMs = 100, enableEveryMsDuration = 32 }], [4, 7] },
        { [new() { checkTime = true, to = 33 }, new() { checkTime = true, from = 264, to = 264 }], [0, 1, 8] },
        { [new() { enableStarsDiff = true, starsDiff = 1 }], [5, 6, 7, 8, 9] },
        { [new() { enablePlayerCardStat = true, eachCardIndex = 3 }], [3, 6, 9] },
    };

    /// <summary>In the fifth tick the enemy gets a star, and in each tick the player casts a skill.</summary>
    [Theory]
    [MemberData(nameof(times))]
    public void ARuleCountsOnlyAtItsTimes(TimeSlots.Item[] items, int[] expected)
    {
        var match = Match(new UnitsAttack { factor = 2, timeSlots = new() { items = items } });
        match.skills = [TestSkill.Card(new SkillPointsFilter(), 1)];
        var battle = match.Load();
        Assert.Equal(expected, Enumerable.Range(0, 10).Where(tick =>
        {
            battle.Me().stats.Set(SkillSlot1, tick);
            if (tick == 5) battle.Other().morale.SetMoraleLevel(1, GenericMoraleChangeSource.Generic);
            var counts = battle.Me().customRules.army.GetWholeAttack(1) == 2;
            battle.Run(1);
            return counts;
        }));
    }

    /// <summary>Everything that rules store is part of the match's state.</summary>
    [Fact]
    public void RulesAreRestoredByARollback()
    {
        var slow = new TimeSlots { items = [new() { enableIteration = true, enableEveryMs = 500, enableEveryMsDuration = 32 }] };
        var spell = TestSkill.Card(new SkillPointsFilter { inRange = 50 }, 0.3f,
            new VL2.Database.EnergySkills.Modificators.PointsSuppressDefense { supressDefenseCoefficient = 0.5f });
        var match = Match(
            new RandomUpgrade(), new UpgradeRandomPointFree { timeSlots = slow }, new FastSkillRecharge { minChance = 0.5f, factor = 3 },
            new PlayerEnergy { everySeconds = 0.4f, add = 20 }, new HeroSkills { counts = [3, -1, -1, -1, -1] },
            new BuildingFirstUpgradeFreeAndMax { buildingType = PointType.Tower }, new PassiveRecalculate(),
            new Passive { enumValue = PassiveSkill.Unit_Speed, factorValue = 1, timeSlots = slow },
            new UseSkill
            {
                skill = spell.skillDescription!.skillResource, useToPoint = true, pointType = PointType.All, maxPoints = 1, timeSlots = slow,
            },
            new UseSkill
            {
                skill = spell.skillDescription.skillResource, useType = UseSkill.UseType.OnUnitLostInPoint, pointType = PointType.All,
                unitsLostInPointCounter = { everyUnit = 2, time = 0.5f },
            });
        match.skills = [spell];
        var battle = match.Load();
        TestSkill.Cast(battle.Me(), battle.Point(House).position);
        TestMarch.Send(battle, 15, Enemy, House);
        battle.Run(100);
        TestMarch.Send(battle, 15, House, Enemy);
        battle.Point(Tower).upgrade.UpgradeTo(battle.Me().buildings.GetBuildingInfo(PointType.House, 1), battle.Me());
        TestSkill.AssertRepeatable(battle, 400);
    }

    /// <summary>Rules are checked in each tick, so they must not allocate memory.</summary>
    [Fact]
    public void RulesLeaveNoGarbageBehind()
    {
        var always = new TimeSlots { items = [new() { checkTime = true, to = long.MaxValue }] };
        ICustomCondition[] holding =
        [
            new MyVsEnemiesUnitsCountCheck { condition = Comparison.Greater },
            new MyVsEnemiesMoralePointsCheck { condition = Comparison.GreaterOrEqual },
            new MyVsEnemiesPointsCountCheck { condition = Comparison.Greater, pointTypes = PointType.Tower },
            new PointsCountCheck { pointTypes = PointType.All, value = 3 },
        ];
        CustomRule[] rules =
        [
            .. holding.Select(condition => new UnitsSpeed { factor = 1.01f, condition = condition, timeSlots = always }),
            new UnitsDense { factor = 1.1f }, new ProductionIncreaseByBuilding { factor = 0.1f }, new PassiveRecalculate(),
            new PlayerEnergyMax { add = 1000 },
            new PlayerSkillsCooldown { cooldownFactor = 1.1f, useSlotType = true, slotType = SkillSlotType.Slot1 },
            new MaxTalentLevel { maxLevel = 1 },
        ];
        var match = Match(rules);
        match.skills = [TestSkill.Card(new SkillPointsFilter(), 1)];
        var battle = match.Load();
        TestMarch.Send(battle, 15, House, Enemy);
        battle.Run(60);
        TestSkill.Cast(battle.Me(), default);
        battle.Run(60);
        var before = GC.GetAllocatedBytesForCurrentThread();
        battle.Run(60);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
