using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Two villages with 10 and 5 units produce one per second. Skills are on the first.</summary>
public class ProductionEffectTests
{
    public static TheoryData<SkillPointModificatorInfoBase[], float, float> effects => new()
    {
        { [], 14, 9 },
        { [new PointsProductionSpeedCoefficient { value = 50 }], 16, 9 },
        { [new PointsProductionLimit { maxUnitProductionLimit = 30 }, new PointsProductionLimit { maxUnitProductionLimit = 12 }], 12, 9 },
        { [new PointsRedirectProduction()], 18, 5 },
        { [new PointsRedirectProduction(), new PointsRedirectProduction { addUnitsPerSecond = 0.25f }], 18, 6 },
    };

    [Theory]
    [MemberData(nameof(effects))]
    public void EachProductionEffectChangesVillageOutput(SkillPointModificatorInfoBase[] effects, float first, float second)
    {
        var match = new TestMatch { skills = [TestSkill.Card(new SkillPointsFilter { inRange = 100 }, 4, effects)] };
        match.Add(0, 0, 1, 10).Add(300, 0, 1, 5).Add(600, 0, 2, 5);
        var battle = match.Load();
        if (effects.Length > 0) TestSkill.Cast(battle.players.players[0], default);
        Advance(battle, 4);
        Assert.Equal([first, second], battle.gameplay.points.Take(2).Select(point => point.garrison.value), (a, b) => float.Abs(a - b) < 0.2f);
        Advance(battle, 1);
        Assert.Equal(100, Point(battle, 0).houseModule.values.productionSpeedCoefficient);
    }
}
