using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Gameplay;
using static Simulation.Tests.Battles.Rules.TestRule;
using static VL2.Database.EnergySkills.SkillDataModificatorBase;
using PlayerEnergy = VL2.Database.CustomRules.PlayerEnergy;

namespace Simulation.Tests.Battles.Rules;

public class PlayerRulesTests
{
    /// <summary>All rules for players, each with a measurement and its results without and with the rule.</summary>
    public static TheoryData<CustomRule, Func<Battle, float>, float, float> rules => new()
    {
        { new PlayerEnergy { addEnergyFactor = 2 }, battle => GetEnergyAfter(battle, 0, 10), 60, 70 },
        { new PlayerEnergy { addEnergyPassiveFactor = 3 }, battle => GetEnergyAfter(battle, 100, 0), 53.3f, 59.9f },
        { new PlayerEnergy { everySeconds = 1, add = 5 }, battle => GetEnergyAfter(battle, 100, 0), 53.3f, 68.3f },
        { new PlayerEnergyOnStart { value = 30 }, battle => battle.Me().energy.skillEnergy, 0, 30 },
        { new PlayerEnergyMax { add = 50 }, battle => GetEnergyAfter(battle, 0, 900), 100, 150 },
        { new Passive { enumValue = PassiveSkill.Skill_Max_Energy, operation = Operation.Multiply, factorValue = 2 },
            battle => GetEnergyAfter(battle, 0, 900), 100, 200 },
        { new MoraleOnStart { moralePoints = 100 }, battle => battle.Me().morale.GetMoraleStarsCount(), 0, 1 },
        { new Morale { moraleChangeSource = MoraleChangeSource.Fight, decreaseFactor = -1 }, GetMoraleAfterDefeat, 0, 3 },
        { new Morale { moraleChangeSource = MoraleChangeSource.None, decreaseFactor = -1 }, GetMoraleAfterDefeat, 0, 3 },
        { new KOHPoints { factor = 3 }, battle => battle.Me().customRules.buildings.GetKingOfTheHillDelta(2), 2, 6 },
    };

    [Theory]
    [MemberData(nameof(rules))]
    public void EachPlayerRuleTakesEffect(CustomRule rule, Func<Battle, float> measure, float without, float with)
        => AssertChanges(rule, measure, without, with);

    /// <summary>The rules of a match also apply if all heroes are equal.</summary>
    [Fact]
    public void TheRulesOfAMatchCountForEverybody()
    {
        var battle =
            new TestMatch { rules = [new PlayerEnergyOnStart { value = 30 }], startParameters = new() { heroEqualsLevel = true, specialRules = [5] } }
            .Add(-500, 0, 1, 20).Add(500, 0, 2, 20).Load();
        Assert.All(battle.players.players.Where(player => !player.info.isNeutral), player => Assert.Equal(30, player.energy.skillEnergy));
    }

    [Fact]
    public void UnitsCountConditionIsFalseAtStartWithEqualArmies()
    {
        var help = new MinMorale { minMoralePoints = 30, condition = new MyVsEnemiesUnitsCountCheck { condition = Comparison.Less } };
        var battle = new TestMatch { rules = [help], startParameters = new() { specialRules = [5] } }.Add(-500, 0, 1, 20).Add(500, 0, 2, 20).Load();
        Assert.All(battle.players.players, player => Assert.Equal(0, player.morale.moralePoints));
    }

    [Fact]
    public void BotsAddRulesForPeopleAndForThemselves()
    {
        var setup = Match().CreateSetup() with
        {
            findNeighbour = id => new()
            {
                playerCustomRules = [new() { rules = [Stronger(id)] }],
                botCustomRules = [new() { rules = [Stronger(10 * id)] }],
                configsByLeague = [OfLeague(4, 5), OfLeague(3, 2), OfLeague(0, 7)],
            },
        };
        foreach (var computer in setup.matchingResult.connectedPlayers[1..]) (computer.isBot, computer.user.leagueId) = (true, 3);
        var battle = new Battle(setup);
        battle.Load();
        Assert.Equal((2, 20 * 2), (battle.Me().customRules.army.GetWholeAttack(1), battle.Other().customRules.army.GetWholeAttack(1)));
    }

    private static BattleParametersInfo.CustomConfigsByLeague.Item OfLeague(int league, float factor)
        => new() { leagueIndex = league, customRulesInfo = new() { rules = [Stronger(factor)] } };

    /// <summary>The rules, the source of the change, and the result for a morale of 80 that rises to 120.</summary>
    public static TheoryData<CustomRule[], MoraleChangeSource, float> moraleRules => new()
    {
        { [new MaxMorale { maxMoralePoints = 100 }, new Morale { increaseFactor = 2 }], MoraleChangeSource.None, 120 },
        { [new Morale { increaseFactor = 2 }, new MaxMorale { maxMoralePoints = 100 }], MoraleChangeSource.None, 100 },
        { [new MaxMorale { maxMoralePoints = 100 }, new MinMorale { minMoralePoints = 150 }], MoraleChangeSource.None, 150 },
        { [new MinMorale { minMoralePoints = 150 }, new MaxMorale { maxMoralePoints = 100 }], MoraleChangeSource.None, 100 },
        { [new Morale { increaseFactor = 2, moraleChangeSource = MoraleChangeSource.Tower }], MoraleChangeSource.None, 120 },
        { [new Morale { increaseFactor = 2, moraleChangeSource = MoraleChangeSource.Tower }], MoraleChangeSource.Tower, 160 },
        { [new Morale { decreaseFactor = 2 }], MoraleChangeSource.None, 120 },
    };

    [Theory]
    [MemberData(nameof(moraleRules))]
    public void MoraleRulesApplyInTheirOrder(CustomRule[] rules, MoraleChangeSource source, float expected)
        => Assert.Equal(expected, Start(rules).Me().customRules.army.OnMoraleChange(120, 80, source));

    /// <summary>Each rule gives energy in its own interval, however many rules there are.</summary>
    [Fact]
    public void EachEnergyRuleAddsEnergyInItsOwnInterval()
    {
        var battle = Start(new PlayerEnergy { everySeconds = 1, add = 3 }, new PlayerEnergy { everySeconds = 2, add = 10 },
            new PlayerEnergy { everySeconds = 0, add = 90 });
        Assert.Equal(53.3f + 3 * 3 + 10, GetEnergyAfter(battle, 100, 0), 0.1f);
    }

    [Fact]
    public void PlayerWithTimeLimitLosesWhenItExpires()
    {
        var battle = Start(new TimeLimit { maxTimeLimit = 1 });
        var (me, other) = (battle.Me(), battle.Other());
        battle.Run(10);
        Assert.Equal((0.67f, null), (me.customRules.sight.GetClock()!.Value, other.customRules.sight.GetClock()));
        battle.Run(20);
        Assert.False(me.values.ended);
        battle.Run(40);
        Assert.Equal((true, true), (me.values.dead, other.values.winner));
    }

    [Fact]
    public void RulesCanGrantPassiveSkillsForLimitedTime()
    {
        var forAWhile = new TimeSlots { items = [new() { checkTime = true, from = 33, to = 66 }] };
        var match = Match(
            new PlayerPassive { values = [1, 0, 2] },
            new Passive { enumValue = PassiveSkill.Bld_Village_Capacity, operation = Operation.Multiply, factorValue = 2, timeSlots = forAWhile });
        var setup = match.CreateSetup() with
        {
            findPassiveSkill = _ => new() { factorLevels = [new() { value = 1.5f }, new() { value = 2 }] },
        };
        setup.matchingResult.connectedPlayers[0].user.battlePassiveSkills = [2, 1, 1];
        var battle = new Battle(setup);
        battle.Load();
        battle.Start();
        ref var factors = ref battle.Me().values.passiveSkills;
        Assert.Equal((1.5f, 1, 2), (factors.unitSpeed, factors.unitAttack, factors.unitDense));

        match.rules = [.. match.rules, new PassiveRecalculate()];
        battle = match.Load();
        Assert.Equal([150, 300, 300, 150], Enumerable.Range(0, 4).Select(_ =>
        {
            battle.Run(1);
            return battle.Me().values.army.currentUnitsMaxCount;
        }));
    }

    /// <summary>If a rule disables what a hero brings, the hero's rank still counts.</summary>
    [Theory]
    [InlineData(false, 2 * 3 * 5 * 7 * 11)]
    [InlineData(true, 2 * 5 * 7)]
    public void HeroRulesAddUpUnlessHeroPassivesAreIgnored(bool isLeftOut, float expected)
    {
        var match = Match(Stronger(2), isLeftOut ? new PlayerIgnoreHeroPassive() : new Percent());
        match.map.defaultCustomRules = new() { rules = [Stronger(7)] };
        var setup = match.CreateSetup() with { findHeroPassive = _ => new() { levels = [new(), new() { rules = [Stronger(11)] }] } };
        var hero = setup.findHero(1, 1)!;
        hero.customRulesInfo = [new() { rules = [Stronger(3)] }, new() { rules = [Stronger(13)], useInCampaign = false }];
        hero.heroCustomRulesInfo = new()
        {
            customRulesForRanks = [new() { rank = 2, customRulesInfo = new() { rules = [Stronger(5)] } },
            new() { rank = 3, customRulesInfo = new() { rules = [Stronger(17)] } }]
        };
        var choice = setup.matchingResult.connectedPlayers[0].user.hero;
        (choice.rank, choice.passiveSkills) = (2, [new() { skillId = 1, level = 9 }]);
        var battle = new Battle(setup);
        battle.Load();
        Assert.Equal(expected, battle.Me().customRules.army.GetWholeAttack(1));
    }

    private static UnitsAttack Stronger(float factor) => new() { factor = factor };

    /// <summary>A player without morale can't lose any, unless a rule turns a loss into something else.</summary>
    private static float GetMoraleAfterDefeat(Battle battle)
    {
        battle.Point(Enemy).Enter(battle.Me(), 3);
        return battle.Me().morale.moralePoints;
    }

    private static float GetEnergyAfter(Battle battle, int ticks, float gain)
    {
        battle.Me().SetEnergyLevel(50);
        battle.Run(ticks);
        battle.Me().energy.AddEnergy(gain);
        return battle.Me().energy.skillEnergy;
    }
}
