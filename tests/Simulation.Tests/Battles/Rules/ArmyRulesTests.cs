/*
 * Measures what custom rules do to armies: speed, density, attack, defence and permitted routes.
 * Each row of the table pairs a rule with a measuring method and two expected results, which
 * EachArmyRuleTakesEffect passes to AssertChanges. The measuring methods give orders in the battle
 * they receive and return one number. Further tests cover forbidden routes and the strength shown
 * to players, which a single measurement can't express.
 */
using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Gameplay;
using static Simulation.Tests.Battles.Rules.TestRule;
using static VL2.Gameplay.Modules.PlayersModule;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Battles.Rules;

public class ArmyRulesTests
{
    /// <summary>All rules for armies, each with a measurement and its results without and with the rule.</summary>
    public static TheoryData<CustomRule, Func<Battle, float>, float, float> rules => new()
    {
        { new UnitsSpeed { factor = 2 }, Walk, 297, 594 },
        { new UnitsSpeed { factor = 2, villageType = PointType.House, sourceVillageType = PointType.House, targetFilter = PlayersFilter.Enemies },
            Walk, 297, 594 },
        { new UnitsSpeed { factor = 2, villageType = PointType.Tower }, Walk, 297, 297 },
        { new UnitsSpeed { factor = 2, sourceVillageType = PointType.Tower }, Walk, 297, 297 },
        { new UnitsSpeed { factor = 2, targetFilter = PlayersFilter.Neutral }, Walk, 297, 297 },
        { new UnitsDense { factor = 2 }, LeaveForASecond, 16, 8 },
        { new UnitsDense { factor = 2, villageType = PointType.Tower }, LeaveForASecond, 16, 16 },
        { new UnitsAttack { factor = 1.5f }, Attack, 10, 5 },
        { new UnitsAttack { factor = 2, villageType = PointType.Tower }, Attack, 10, 10 },
        { new UnitsAttack { factor = 2, targetFilter = PlayersFilter.Neutral }, Attack, 10, 10 },
        { new UnitsAttackPoint { factor = 2 }, Defend, 17.5f, 15 },
        { new UnitsAttackPoint { factor = 2, sourceFilter = PlayersFilter.Neutral }, Defend, 17.5f, 17.5f },
        { new VillageDefense { factor = 2, types = PointType.House }, Defend, 17.5f, 18.75f },
        { new VillageDefense { factor = 2, types = PointType.Tower }, Defend, 17.5f, 17.5f },
        { new VillageDefense { factor = 2, types = PointType.House, useSpecialCheck = true, isInAnyTowerRange = true }, Defend, 17.5f, 18.75f },
        { new VillageDefense { factor = 2, types = PointType.Smithy, useSpecialCheck = true, isInAnyTowerRange = true },
            battle => Fight(battle, Forge, battle.Other()), 17.5f, 17.5f },
        { new Smithy { shieldFactor = 2 }, Defend, 17.5f, 18.75f },
        { new Smithy { damageFactor = 1.5f }, Attack, 10, 5 },
        { new Smithy { damageFactor = 1.5f }, AttackWithoutForge, 17.5f, 17.5f },
        { new BuildingDominanceUpgrade(), Attack, 10, 5 },
        { new BuildingDominanceUpgrade(), AttackWithoutForge, 17.5f, 17.5f },
        { new BuildingDominanceUpgrade { maxAmount = 1 }, Attack, 10, 10 },
        { new MoveUnits { fromTypes = PointType.House, toTypes = PointType.House }, Walk, 297, 297 },
    };

    /// <summary>
    /// Rows with two equal results matter as much as the others: they show that a rule limited to
    /// another type of building or another kind of player leaves the measurement alone.
    /// </summary>
    [Theory]
    [MemberData(nameof(rules))]
    public void EachArmyRuleTakesEffect(CustomRule rule, Func<Battle, float> measure, float without, float with)
        => AssertChanges(rule, measure, without, with);

    private static float Walk(Battle battle)
    {
        var group = TestMarch.Send(battle, 1, House, Enemy);
        // One tick lets the unit leave the building, since there is no unit to read before. The
        // distance is taken as a difference, so what it covered in that tick doesn't count.
        battle.Run(1);
        var unit = TestMarch.Units(group)[0];
        var start = unit.values.currentDistance;
        battle.Run(100);
        return unit.values.currentDistance - start;
    }

    [Theory]
    [InlineData(PointType.House, PointType.House, PlayersFilter.Neutral)]
    [InlineData(PointType.Tower, PointType.House, PlayersFilter.All)]
    [InlineData(PointType.House, PointType.Tower, PlayersFilter.All)]
    public void MoveUnitsRuleForbidsRoutes(PointType from, PointType to, PlayersFilter target)
    {
        // The rule belongs to the first player and permits the named routes only. The route used
        // here runs from a house to an enemy house, and each row breaks one condition: the
        // target's owner, the source type or the target type. The opponent gives the mirrored
        // order, and their group must be the only one, as the rule doesn't bind them.
        var battle = Start(new MoveUnits { fromTypes = from, toTypes = to, targetFilter = target });
        battle.Me().MoveUnits([battle.Point(House)], battle.Point(Enemy), 1);
        battle.Other().MoveUnits([battle.Point(Enemy)], battle.Point(House), 1);
        battle.Run(2);
        Assert.Equal([battle.Other()], TestMarch.Groups(battle).Select(group => group.owner));
    }

    /// <summary>The displayed values must be the real ones.</summary>
    [Fact]
    public void DisplayedArmyStrengthIncludesRules()
    {
        // One forge makes attack and defence 2 to begin with, so the results are 2 * 1.5 = 3 and 2
        // * 2 = 4, and speed is 1 * 3. The two rules with factor 9 apply to towers or neutral
        // targets only and must not show up.
        var strength = Start(new UnitsAttack { factor = 1.5f }, new VillageDefense { factor = 2, types = PointType.All },
            new UnitsSpeed { factor = 3 },
            new UnitsAttack { factor = 9, villageType = PointType.Tower }, new UnitsSpeed { factor = 9, targetFilter = PlayersFilter.Neutral })
            .Me().strength;
        Assert.Equal((3, 4, 3), (strength.wholeAttack, strength.wholeDefence, strength.wholeSpeed));
    }

    /// <summary>
    /// The attacker's forge doubles the damage: 20 - 5 * 2 = 10. A further factor of 1.5 makes it
    /// 20 - 5 * 3 = 5.
    /// </summary>
    private static float Attack(Battle battle) => Fight(battle, Enemy, battle.Me());

    private static float AttackWithoutForge(Battle battle)
    {
        // The forge changes sides, so the attack is plain and the enemy's defence is doubled: 20 -
        // 5 / 2 = 17.5. Rules that strengthen forges then have nothing to act on.
        battle.Take(Forge, 1);
        return Attack(battle);
    }

    /// <summary>
    /// The forge now protects the defender, 20 - 5 / 2 = 17.5. Doubled attack gives 20 - 5 = 15,
    /// and doubled defence 20 - 5 / 4 = 18.75.
    /// </summary>
    private static float Defend(Battle battle) => Fight(battle, House, battle.Other());

    /// <returns>The number of units that have left.</returns>
    private static float LeaveForASecond(Battle battle)
    {
        // Twenty units are more than the 16 that leave within a second, so the pace sets the
        // result and not the supply.
        var group = TestMarch.Send(battle, 20, House, Enemy);
        TestMarch.Advance(battle, 1);
        return group.values.spawnedCount;
    }

    /// <returns>The number of units that are left of 20.</returns>
    private static float Fight(Battle battle, int point, Player attacker)
    {
        // The five attackers enter directly, without a march, so that speed and towers can't
        // affect the count.
        battle.Point(point).Enter(attacker, 5);
        return battle.Point(point).garrison.value;
    }
}
