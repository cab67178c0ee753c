using Simulation.Tests.Battles.Skills;
using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using static Simulation.Tests.Battles.Rules.TestRule;
using static VL2.Database.CustomRules.UseSkill;
using static VL2.Database.EnergySkills.SkillDataModificatorBase;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Battles.Rules;

/// <summary>The skill in these matches costs 100 energy, and has a cooldown of 5 seconds.</summary>
public class SkillRulesTests
{
    private static readonly SkillPointsFilter aim = new() { inRange = 50 };

    /// <summary>All rules for skills, each with a measurement and its results without and with the rule.</summary>
    public static TheoryData<CustomRule, Func<Battle, float>, float, float> rules => new()
    {
        { new PlayerCardCost { operation = Operation.Multiply, operationValue = 0.7f }, GetCost, 100, 70 },
        { new PlayerCardCost { operationValue = -80 }, GetCost, 100, 50 },
        { new PlayerCardCost { operationValue = -80, minimumResult = 200 }, GetCost, 100, 100 },
        { new PlayerCardCost { operationValue = -20, slotIndex = 1 }, GetCost, 100, 100 },
        { new PlayerCardCost { operationValue = -20, slotIndex = -1 }, GetCost, 100, 80 },
        { new PlayerCardCost { operationValue = -20, slotIndex = 1, useSlotType = true, slotType = SkillSlotType.Slot1 }, GetCost, 100, 80 },
        { new PlayerSkillsCooldown(), GetRest, 5, 5 },
        { new PlayerSkillsCooldown { cooldownFactor = 2 }, GetRest, 5, 2.5f },
        { new PlayerSkillsCooldown { cooldownFactor = 2, slotIndex = 2 }, GetRest, 5, 5 },
        { new PlayerSkillsCooldown { startCooldownFactor = 2 }, GetRest, 5, 5 },
        { new PlayerSkillsCooldown { startCooldownFactor = 2, cooldownFactor = 4 }, GetRestBeforeFirstCast, 5, 1.25f },
        { new PlayerSkillsUsageCountCooldown { key = PlayerStatistic.Key.SkillSlot1, percent = 1 }, GetRest, 5, 2.5f },
        { new PlayerSkillsUsageCountCooldown { key = PlayerStatistic.Key.SkillSlot2, percent = 1 }, GetRest, 5, 5 },
        { new FastSkillRecharge { factor = 2 }, GetRest, 5, 2.5f },
        { new FastSkillRecharge { factor = 2, minChance = 1 }, GetRest, 5, 5 },
        { new HeroSkills { counts = [1, -1, -1, -1, -1] }, CastTwice, 2, 1 },
        { new HeroSkills { counts = [-1, 1, 1, 1, 1] }, CastTwice, 2, 2 },
    };

    [Theory]
    [MemberData(nameof(rules))]
    public void EachSkillRuleTakesEffect(CustomRule rule, Func<Battle, float> measure, float without, float with)
    {
        Assert.Equal(without, measure(StartWithSkill()), 0.01f);
        Assert.Equal(with, measure(StartWithSkill(rule)), 0.01f);
    }

    /// <summary>A rule for the first cooldown of a match applies again, and other players aren't affected.</summary>
    [Fact]
    public void ResetCooldownAffectsOnlyThatPlayer()
    {
        var battle = StartWithSkill(new PlayerSkillsCooldown { startCooldownFactor = 2 });
        Skill(battle.Me()).skillData.startCooldown = 3;
        battle.Run(1);
        Cast(battle);
        Skill(battle.Other()).cooldown = 4;
        battle.skills.ResetCooldown(battle.Me());
        Assert.Equal((3, 4), (Skill(battle.Me()).cooldown, Skill(battle.Other()).cooldown));
        battle.Run(30);
        Assert.Equal(3 - 2 * 30 * 0.033f, Skill(battle.Me()).cooldown, 0.1f);
    }

    [Fact]
    public void ModSkillChangesSkillOnlyForItsPlayer()
    {
        var card = Card();
        SkillCooldown upgrade = new() { operation = Operation.Add, value = 3 }, other = new() { operation = Operation.Multiply, value = 9 };
        var match = Match(
            new ModSkill { skill = new() { levels = [new() { skill = card }] }, mods = [upgrade] },
            new ModSkill { skill = new() { levels = [new() { skill = Card() }] }, mods = [other] });
        match.skills = [card];
        var battle = match.Load();
        Assert.Equal([8, 5], new[] { battle.Me(), battle.Other() }.Select(player => Skill(player).skillData.cooldown.value));
        Assert.Equal(5, card.skillDescription!.skillResource!.cooldown.value);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(9, 2)]
    public void MaxTalentLevelLimitsTalentVariants(int limit, int expected)
    {
        SlotSkillInfo[] forms = [Card(), Card(), Card()];
        var setup = Match(new MaxTalentLevel { maxLevel = limit }).CreateSetup();
        setup.findHero(1, 1)!.talentSkills =
            [new() { skill = new()
            {
                levels = [new() { level = 1, skill = forms[0] }], variants = [new() { skill = forms[1] }, new() { skill = forms[2] }],
            } }];
        var battle = new Battle(setup);
        battle.Load();
        Assert.Equal([expected, 2],
            new[] { battle.Me(), battle.Other() }.Select(player => Array.IndexOf(forms, battle.skills.FindItemBySlotIndex(player, 4)!.skillInfo)));
    }

    /// <summary>Rules that cast a skill, each with an event, and the buildings on which the skill is then cast.</summary>
    public static TheoryData<UseSkill, Action<Battle>, int[]> casts => new()
    {
        { new() { useType = UseType.All, mapPosition = new(500, 0) }, _ => { }, [Enemy] },
        { new() { useType = UseType.All, useToPoint = true }, _ => { }, [House, Tower, Forge, Enemy, Free] },
        { new() { useType = UseType.All, useToPoint = true, maxPoints = 2 }, _ => { }, [House, Tower] },
        { new() { useType = UseType.All, useToPoint = true, pointOwner = VL2.Gameplay.Modules.PlayersModule.PlayersFilter.Enemies }, _ => { },
            [Enemy] },
        { new() { useType = UseType.All, useToPoint = true, pointValue = new(21, -1) }, battle => battle.Point(Free).garrison.value = 22, [Free] },
        { new() { useType = UseType.All, useToPoint = true, pointLevel = new(2, 5) }, battle => battle.Point(Tower).baseModule.SetLevel(2), [Tower] },
        { new() { useType = UseType.OnCatch }, battle => battle.Take(Free, 0), [Free] },
        { new() { useType = UseType.OnCatch }, battle => battle.Take(Free, 1), [] },
        { new() { useType = UseType.OnCatch }, CastByHand, [] },
        { new() { useType = UseType.OnPointLost }, battle => battle.Take(House, 1), [House] },
        { new() { useType = UseType.OnUpgrade },
            battle => battle.Point(House).upgrade.UpgradeTo(battle.Me().buildings.GetBuildingInfo(PointType.House, 2), battle.Me()), [House] },
        { new() { useType = UseType.OnUpgrade },
            battle => battle.Point(House).upgrade.UpgradeTo(battle.Me().buildings.GetBuildingInfo(PointType.Tower, 1), battle.Me()), [] },
        { new() { useType = UseType.OnUnitLostInPoint, unitsLostInPointCounter = { everyUnit = 2 } },
            battle => battle.Point(House).Enter(battle.Other(), 4), [House] },
        { new() { useType = UseType.OnUnitLostInPoint, unitsLostInPointCounter = { everyUnit = 3 } },
            battle => battle.Point(House).Enter(battle.Other(), 4), [] },
    };

    /// <summary>Casts the skill by a command that only a modified client could send.</summary>
    private static void CastByHand(Battle battle)
    {
        battle.Me().ActivateSkillElement(-1, 0, new(500, 0));
        battle.Run(10);
    }

    [Theory]
    [MemberData(nameof(casts))]
    public void UseSkillRuleCastsSkillOnMatchingBuildings(UseSkill rule, Action<Battle> happen, int[] expected)
    {
        rule.skill = Card().skillDescription!.skillResource;
        if (rule.pointType == 0) rule.pointType = PointType.All;
        var match = new TestMatch { rules = [rule], isMultiplayer = true };
        foreach (var point in Match().map.points.list) match.map.points.list.Add(point);
        var battle = match.Load();
        happen(battle);
        battle.Run(1);
        Assert.Equal(expected, battle.gameplay.points.Where(point => point.modificators.Any()).Select(point => point.index));
        Assert.All(battle.gameplay.points.SelectMany(point => point.modificators), effect => Assert.Equal(battle.Me(), effect.owner));
    }

    /// <summary>This must also work in online matches, where no skill may come late.</summary>
    [Fact]
    public void NeutralPlayerCastsSkillByRule()
    {
        var match = new TestMatch { isMultiplayer = true }.Add(0, 0, 1, 20).Add(500, 0, 2, 20);
        var skill = Card().skillDescription!.skillResource;
        match.map.neutralPlayerCustomRules = new() { rules = [new UseSkill { useType = UseType.All, skill = skill, mapPosition = new(500, 0) }] };
        var battle = match.Load();
        battle.Run(1);
        Assert.Equal(battle.players.neutral, Assert.Single(battle.Point(1).modificators).owner);
    }

    /// <summary>The rule gives one additional building for each capture, not one after the other until none are left.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void CapturesByARulesOwnSkillDontTriggerItAgain(bool staysWhenTaken)
    {
        const int Neighbour = 5;
        var filter = new SkillPointsFilter
        {
            sortByDistance = SkillPointsFilter.SortDistanceType.Nearest, maxAmount = 1,
            ownerFilter = VL2.Gameplay.Modules.PlayersModule.PlayersFilter.EnemiesAndNeutral,
        };
        var capture = new PointsFastCapture { cantBeDestroyedByPoint = staysWhenTaken };
        var skill = TestSkill.Card(filter, 2, capture).skillDescription!.skillResource;
        var battle = Match(new UseSkill { useType = UseType.OnCatch, pointType = PointType.All, skill = skill })
            .Add(500, 600, 0, 20).Add(500, 800, 0, 20).Add(500, 1000, 0, 20).Load();
        battle.Take(Free, 0);
        battle.Run(100);
        var own = battle.gameplay.points.Where(point => point.owner == battle.Me()).Select(point => point.index);
        Assert.Equal([House, Tower, Forge, Free, Neighbour], own);
    }

    private static SlotSkillInfo Card()
    {
        var card = TestSkill.Card(aim, 9, new PointsSuppressDefense());
        card.skillDescription!.cost = 100;
        return card;
    }

    private static Battle StartWithSkill(params CustomRule[] rules)
    {
        var match = Match(rules);
        match.skills = [Card()];
        return match.Load();
    }

    private static SkillItem Skill(Player player) => player.battle.skills.FindItemBySlotIndex(player, 0)!;

    private static float GetCost(Battle battle) => Skill(battle.Me()).GetSkillEnergy();

    private static float GetRest(Battle battle)
    {
        battle.Run(1);
        Cast(battle);
        Assert.Equal(Skill(battle.Me()).cooldownAfterCast, Skill(battle.Me()).cooldownLeft, 0.1f); // what the player is told and then sees
        return Skill(battle.Me()).cooldownAfterCast;
    }

    /// <summary>The cooldown that is shown while the player waits for the skill for the first time.</summary>
    private static float GetRestBeforeFirstCast(Battle battle) => Skill(battle.Me()).cooldownAfterCast;

    private static float CastTwice(Battle battle)
    {
        Cast(battle);
        battle.Run(200);
        Cast(battle);
        return battle.Me().stats.Get(PlayerStatistic.Key.SkillSlot1);
    }

    private static void Cast(Battle battle)
    {
        battle.Me().SetEnergyLevel(100);
        battle.Me().ActivateSkillElement(0, 0, battle.Point(Enemy).position);
    }
}
