/*
 * Measures what custom rules do to buildings: production, tower fire, costs and times of upgrades,
 * permitted types, garrisons and capture. As a rule may affect one number, the table pairs it with
 * a small measuring method and the results without and with it. Rules that act over time or in
 * several steps have tests of their own, which start a battle, order or capture something and let
 * it run. The methods at the end are shared by both kinds, and several of them change the battle
 * they measure.
 */
using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using static Simulation.Tests.Battles.Rules.TestRule;
using static VL2.Database.EnergySkills.SkillDataModificatorBase;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Battles.Rules;

public class BuildingRulesTests
{
    /// <summary>All rules for buildings, each with a measurement and its results without and with the rule.</summary>
    public static TheoryData<CustomRule, Func<Battle, float>, float, float> rules => new()
    {
        { new Production { range = new(0, 20), factor = 2 }, GetProduction, 1, 2 },
        { new Production { range = new(20, 50), factor = 2 }, GetProduction, 1, 1 },
        { new Production { range = new(0.3f, 0.4f), asPercent = true, factor = 2 }, GetProduction, 1, 2 },
        { new Production { range = new(0, 50), factor = 2, level = 2 }, GetProduction, 1, 1 },
        { new ProductionIncreaseByBuilding { factor = 0.5f }, GetProduction, 1, 2.5f },
        { new ProductionIncreaseByBuilding { factor = 0.5f, villageLimit = 2 }, GetProduction, 1, 2 },
        { new ProductionIncreaseByBuilding { factor = 0.5f, villageType = PointType.Tower }, GetProduction, 1, 1.5f },
        { new TowerFirePerSecond { unitsCountRange = new(0, 20), operation = Operation.Multiply, operationValue = 3 }, GetFire, 1, 3 },
        { new TowerFirePerSecond { unitsCountRange = new(0, 0.3f), asPercent = true, operationValue = 3 }, GetFire, 1, 1 },
        { new Upgrade { costUpgradeFactor = 0.5f, costConvertFactor = 9 }, battle => GetCost(battle, PointType.House, 2), 10, 5 },
        { new Upgrade { costConvertFactor = 0.5f, costUpgradeFactor = 9 }, battle => GetCost(battle, PointType.Tower, 1), 5, 2 },
        { new Upgrade { timeUpgradeFactor = 3, timeCovertFactor = 9 }, battle => GetTime(battle, PointType.House, 2), 1, 3 },
        { new Upgrade { timeCovertFactor = 3, timeUpgradeFactor = 9 }, battle => GetTime(battle, PointType.Tower, 1), 1, 3 },
        { new MaxUpgrade { types = PointType.House, maxLevel = 1 }, battle => CanBecome(battle, PointType.House, 2), 1, 0 },
        { new MaxUpgrade { types = PointType.House, maxLevel = 2 }, battle => CanBecome(battle, PointType.House, 2), 1, 1 },
        { new MaxUpgrade { types = PointType.House, maxLevel = 1 }, battle => CanBecome(battle, PointType.Tower, 1), 1, 1 },
        { new AllowedTypes { allowedTypes = PointType.House | PointType.Smithy }, battle => CanBecome(battle, PointType.Tower, 1), 1, 0 },
        { new AllowedTypes { allowedTypes = PointType.House | PointType.Smithy }, battle => CanBecome(battle, PointType.Smithy, 1), 1, 1 },
        { new HouseUnitsAddOnStart { addUnitsOnStart = 5 }, CountAfterStart, 20, 25 },
        { new HouseUnitsAddOnStart { addUnitsOnStart = 1.5f, asPercent = true }, CountAfterStart, 20, 30 },
        { new PlayerOnCatchAddUnits { addUnitsAmount = 7 }, battle => TakeFree(battle).garrison.value, 20, 27 },
        { new CatchLevelDecreaseTo { level = 1 }, battle => TakeFree(battle).level, 3, 1 },
        { new CatchLevelDecreaseTo { level = 4 }, battle => TakeFree(battle).level, 3, 3 },
        { new PointLimit { types = PointType.House, unitsLimit = 25 }, battle => Add(battle, 10), 30, 25 },
        { new PointLimit { types = PointType.House, unitsLimit = 10 }, battle => Add(battle, 10), 30, 10 },
        { new PointLimit { types = PointType.Tower, unitsLimit = 25 }, battle => Add(battle, 10), 30, 30 },
        { new TowerFriendlyFire(), battle => battle.Me().customRules.buildings.CanFriendlyFire(battle.Me()) ? 1 : 0, 0, 1 },
        { new TowerFriendlyFire(), battle => battle.Me().customRules.buildings.CanFriendlyFire(battle.Other()) ? 1 : 0, 0, 0 },
    };

    /// <summary>
    /// A pair of equal results shows a limit of the rule, such as another level, another type or
    /// another player, and must stay equal.
    /// </summary>
    [Theory]
    [MemberData(nameof(rules))]
    public void EachBuildingRuleTakesEffect(CustomRule rule, Func<Battle, float> measure, float without, float with)
        => AssertChanges(rule, measure, without, with);

    /// <summary>The conversion costs no soldiers, because none have entered the building yet.</summary>
    [Fact]
    public void CapturedBuildingsCanBeConvertedForFree()
    {
        var battle = Start(new AllowedTypes
        {
            allowedTypes = PointType.Tower, autoConvertOnCatch = true, convertToType = PointType.Tower, convertToLevel = 2,
        });
        // Without a garrison there is no fight, so the 3 units that enter are still 3 after the
        // capture. They are counted before time runs, and the type and level after the 40 ticks
        // that the conversion may take.
        battle.Point(Free).garrison.value = 0;
        battle.Point(Free).Enter(battle.Me(), 3);
        Assert.Equal((battle.Me(), 3), (battle.Point(Free).owner, battle.Point(Free).garrison.value));
        battle.Run(40);
        Assert.Equal((PointType.Tower, 2), (battle.Point(Free).type, battle.Point(Free).level));
    }

    [Fact]
    public void FirstUpgradeToTypeIsFreeAndReachesMaxLevel()
    {
        var battle = Start(new BuildingFirstUpgradeFreeAndMax { buildingType = PointType.House });
        battle.Take(Free, 0);
        // The cost is read before building, because building uses up the free upgrade. The order
        // of the two buildings matters for the same reason: the first gets a cost of 0 and level
        // 4, the second the usual cost of 5 and level 1. The rule names the type the building has
        // before it becomes a tower.
        Assert.Equal([(0, 4), (5, 1)], new[] { House, Free }.Select(index =>
        {
            var cost = GetCost(battle, PointType.Tower, 1, index);
            Build(battle, PointType.Tower, 1, index);
            return (cost, battle.Point(index).level);
        }));
    }

    [Fact]
    public void RandomUpgradeGivesRandomBuildingType()
    {
        List<PointType> found = [];
        // Eleven seeds are enough for both other types to turn up. A house is ordered, but the
        // result is a tower or a forge, at level 3 instead of the 2 asked for.
        for (var seed = 1; seed < 12; seed++)
        {
            var battle = new TestMatch { rules = [new RandomUpgrade()], seed = seed }.Add(0, 0, 1, 20).Add(300, 0, 2, 20).Load();
            Build(battle, PointType.House, 2, House);
            Assert.Equal(3, battle.Point(House).level);
            found.Add(battle.Point(House).type);
        }
        Assert.Equal([PointType.Tower, PointType.Smithy], found.Distinct().Order());
    }

    [Fact]
    public void UpgradeRandomPointFreeStartsUpgradesByItself()
    {
        var battle = Start(new UpgradeRandomPointFree { timeSlots = new() { items = [new() { checkTime = true, to = 33 }] } });
        battle.Run(10);
        // No upgrade has been ordered, so any work found was started by the rule. After 10 ticks,
        // within the time slot, two buildings are at work, at no cost and in the first player's
        // hands.
        var atWork = battle.gameplay.points.Where(point => point.upgradeData.upgrading).ToList();
        Assert.Equal((2, 0), (atWork.Count, atWork.Sum(point => point.upgradeData.cost)));
        Assert.All(atWork, point => Assert.Equal(battle.Me(), point.owner));
    }

    [Fact]
    public void TowersCanShootAtTheirOwnPeople()
    {
        Assert.Equal([false, true], new[] { Start(), Start(new TowerHitsFriends()) }.Select(battle =>
        {
            // The units walk between two buildings of their own side, within reach of their own
            // tower. Losses to towers can therefore come from friendly fire, and 600 ticks give
            // them time to pass.
            battle.Me().MoveUnits([battle.Point(House)], battle.Point(Forge), 1);
            battle.Run(600);
            return battle.Me().stats.Get(PlayerStatistic.Key.UnitsDeadByTower) > 0;
        }));
    }

    /// <summary>
    /// The player starts with three buildings, so ProductionIncreaseByBuilding with 0.5 gives 1 + 3
    /// * 0.5 = 2.5. A limit of 2 buildings makes it 2, and counting towers alone 1.5. The house
    /// holds 20 units, for which a range from 0 to 20 applies and one from 20 to 50 doesn't.
    /// </summary>
    private static float GetProduction(Battle battle) => battle.Point(House).houseModule.GetIncreaseRate();

    private static float GetFire(Battle battle) => battle.Point(Tower).towerModule.firePerSecond;

    private static BuildingInfo Find(Battle battle, PointType type, int level) => battle.Me().buildings.GetBuildingInfo(type, level)!;

    /// <summary>
    /// Costs are whole numbers: half of the conversion cost of 5 is 2, rounded down. In the table,
    /// the factor for the other kind of work is 9, so mixing up upgrade and conversion would show
    /// at once.
    /// </summary>
    private static int GetCost(Battle battle, PointType type, int level, int point = House)
        => Find(battle, type, level).GetBuildingCost(battle.Point(point));

    /// <summary>
    /// UpgradeTo also starts the work when it is permitted, so this is an order and not a mere
    /// question.
    /// </summary>
    private static float CanBecome(Battle battle, PointType type, int level)
        => battle.Point(House).upgrade.UpgradeTo(Find(battle, type, level), battle.Me()) ? 1 : 0;

    private static float GetTime(Battle battle, PointType type, int level)
    {
        // The order comes first because upgradingTime is set when the work starts.
        CanBecome(battle, type, level);
        return battle.Point(House).upgradeData.upgradingTime;
    }

    private static void Build(Battle battle, PointType type, int level, int point)
    {
        // A refused order must fail here, or the level checked later would be that of the old
        // building.
        Assert.True(battle.Point(point).upgrade.UpgradeTo(Find(battle, type, level), battle.Me()));
        battle.Run(40);
    }

    private static float CountAfterStart(Battle battle)
    {
        // The rule adds its units in the first tick. As a percentage the value is a factor for the
        // whole garrison: 20 * 1.5 = 30, not 20 more by 150 percent. Despite its name the rule
        // reaches a tower too.
        battle.Run(1);
        return battle.Point(Tower).garrison.value;
    }

    /// <summary>Captures a building of the highest level. It loses one level, as predicted for the attackers.</summary>
    private static PointInfo TakeFree(Battle battle)
    {
        battle.Point(Free).baseModule.SetLevel(4);
        battle.Run(1000);
        // The garrison is set after the long run, which may have changed it. The 20 are the base
        // for the expected counts, such as 20 + 7 = 27.
        battle.Point(Free).garrison.value = 20;
        // The prediction has to be made before the capture, while the building still has its old
        // owner and level 4. The usual result is 3; a rule with level 1 lowers it to 1, and one
        // with level 4 doesn't raise it.
        var foreseen = battle.Point(Free).capture.PredictLevel(battle.Me());
        battle.Take(Free, 0);
        Assert.Equal(foreseen, battle.Point(Free).level);
        return battle.Point(Free);
    }

    private static float Add(Battle battle, int count)
    {
        // Adding 10 to the 20 inside gives 30 without a limit. A limit of 25 cuts the sum to 25,
        // and one of 10 also removes units that were there before.
        battle.Point(House).garrison.Add(count);
        return battle.Point(House).garrison.value;
    }
}
