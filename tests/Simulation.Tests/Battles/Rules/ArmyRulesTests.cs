using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Gameplay;
using static Simulation.Tests.Battles.Rules.TestRule;
using static VL2.Gameplay.Modules.PlayersModule;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Battles.Rules;

public class ArmyRulesTests
{
    /// <summary>Each with what is measured without it and with it.</summary>
    public static TheoryData<CustomRule, Func<Battle, float>, float, float> rules => new()
    {
        { new UnitsSpeed { factor = 2 }, Walk, 297, 594 },
        { new UnitsSpeed { factor = 2, villageType = PointType.House, sourceVillageType = PointType.House, targetFilter = PlayersFilter.Enemies }, Walk, 297, 594 },
        { new UnitsSpeed { factor = 2, villageType = PointType.Tower }, Walk, 297, 297 },
        { new UnitsSpeed { factor = 2, sourceVillageType = PointType.Tower }, Walk, 297, 297 },
        { new UnitsSpeed { factor = 2, targetFilter = PlayersFilter.Neutral }, Walk, 297, 297 },
        { new UnitsAttack { factor = 1.5f }, Attack, 10, 5 },
        { new UnitsAttack { factor = 2, villageType = PointType.Tower }, Attack, 10, 10 },
        { new UnitsAttack { factor = 2, targetFilter = PlayersFilter.Neutral }, Attack, 10, 10 },
        { new UnitsAttackPoint { factor = 2 }, Defend, 17.5f, 15 },
        { new UnitsAttackPoint { factor = 2, sourceFilter = PlayersFilter.Neutral }, Defend, 17.5f, 17.5f },
        { new VillageDefense { factor = 2, types = PointType.House }, Defend, 17.5f, 18.75f },
        { new VillageDefense { factor = 2, types = PointType.Tower }, Defend, 17.5f, 17.5f },
        { new VillageDefense { factor = 2, types = PointType.House, useSpecialCheck = true, isInAnyTowerRange = true }, Defend, 17.5f, 18.75f },
        { new VillageDefense { factor = 2, types = PointType.Smithy, useSpecialCheck = true, isInAnyTowerRange = true }, battle => Fight(battle, TestRule.Smithy, battle.Other()), 17.5f, 17.5f },
        { new Smithy { shieldFactor = 2 }, Defend, 17.5f, 18.75f },
        { new Smithy { damageFactor = 1.5f }, Attack, 10, 5 },
        { new Smithy { damageFactor = 1.5f }, AttackWithoutForge, 17.5f, 17.5f },
    };

    [Theory]
    [MemberData(nameof(rules))]
    public void ArmiesAreAsTheirRulesSay(CustomRule rule, Func<Battle, float> measure, float without, float with)
    {
        Assert.Equal(without, measure(Start()), 0.2f);
        Assert.Equal(with, measure(Start(rule)), 0.2f);
    }

    private static float Walk(Battle battle)
    {
        var group = TestMarch.Send(battle, 1, House, Enemy);
        battle.Run(1);
        var unit = TestMarch.Units(group)[0];
        var start = unit.values.currentDistance;
        battle.Run(100);
        return unit.values.currentDistance - start;
    }

    private static float Attack(Battle battle) => Fight(battle, Enemy, battle.Me());

    private static float AttackWithoutForge(Battle battle)
    {
        battle.Take(TestRule.Smithy, 1);
        return Attack(battle);
    }

    private static float Defend(Battle battle) => Fight(battle, House, battle.Other());

    /// <returns>Who is left of 20.</returns>
    private static float Fight(Battle battle, int point, Player attacker)
    {
        battle.Point(point).Enter(attacker, 5);
        return battle.Point(point).garrison.value;
    }
}
