/*
 * Checks the motion of a magnet by itself, and then the skill that uses it to pull units into a
 * house. The battle tests share Load, where the house of the caster stands 400 above the middle of
 * the route between two other buildings. They cast on that house and follow the pulled unit, the
 * lock and the strength of the walls until the skill is over.
 */
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

public class MagnetTests
{
    [Theory]
    [InlineData(0, 500, -1, -1, 1000)]
    [InlineData(100, 0, -1, -1, 200)]
    [InlineData(0, 100, 50, -1, 300)]
    [InlineData(0, 100, -1, 100, 150)]
    [InlineData(300, 0, -1, 100, 200)]
    [InlineData(0, 0, -1, -1, float.PositiveInfinity)]
    public void MagnetAcceleratesWithinVelocityLimits(float start, float acceleration, float least, float most, float wayInTwoSeconds)
    {
        // A limit of -1 is off. Accelerating by 100 gives 50 in the first second, and at most 100
        // in the next, 150 in total. A minimum of 50 raises the start itself, 50 * 2 + 200 = 300.
        // With neither speed nor acceleration, the way is infinite and not 0.
        var magnet = new Magnet { startVelocity = start, acceleration = acceleration, minVelocity = least, maxVelocity = most };
        Assert.Equal(wayInTwoSeconds, magnet.GetWay(2), 0.01f);
    }

    /// <summary>
    /// An army walks from one side to the other, and the first player pulls it into a house 400 above its route. Meanwhile the walls of the house are
    /// twice as strong, and nobody can leave it.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void MagnetPullsEvenFrozenUnitsIntoBuilding(bool isFrozen)
    {
        var battle = Load(new()
        {
            magnetData = new() { startVelocity = 200, acceleration = 0 },
            unitsFilter = new() { inRange = 2000 },
            pointDefenceCoefficients = [new() { defenceMod = TestSkill.Times(2) }],
        });
        var (group, house) = (Send(battle, 1), Point(battle, 2));
        // After this the unit is about below the house, so the pull goes almost straight up and x
        // hardly changes.
        Advance(battle, 5);
        var unit = Units(group)[0];
        var before = unit.position;
        // The freeze lasts longer than the test, so only the magnet can move the unit.
        if (isFrozen) unit.values.freezeTimer = 100;
        TestSkill.Cast(house.owner, house.position);
        Advance(battle, 1);
        Assert.Equal(200, KX.Vector2.Distance(before, unit.position), 10f);
        Assert.Equal(before.x, unit.position.x, 60f);
        Assert.Equal((true, 2), (house.isLocked, house.defence.GetFullDefenseCoefficient()));
        TestSkill.AssertRepeatable(battle, 60);
        // The one unit sent has joined the 20 inside, and both the walls and the lock are back to
        // normal.
        Assert.Equal((21, 1, false), (house.garrison.value, house.defence.GetFullDefenseCoefficient(), house.isLocked));
        Assert.Empty(Units(group));
    }

    /// <summary>The effect stays on the building, and strengthens the walls for one side but weakens them for the other.</summary>
    [Fact]
    public void TheMagnetChangesTheWallsForEachOwner()
    {
        // The effect has to survive the capture. The two filters are relative to the caster, so a
        // new owner from the other side counts as an enemy.
        var battle = Load(new()
        {
            cantBeDestroyedByPoint = true,
            pointDefenceCoefficients =
            [
                new() { playersFilter = PlayersModule.PlayersFilter.Enemies, defenceMod = TestSkill.Times(0.5f) },
                new() { playersFilter = PlayersModule.PlayersFilter.Me, defenceMod = TestSkill.Times(4) },
            ],
        });
        var house = Point(battle, 2);
        TestSkill.Cast(house.owner, house.position);
        battle.Run(1);
        Assert.Equal(4, house.defence.GetFullDefenseCoefficient());
        battle.Take(2, 1);
        // The factor of the new owner replaces the old one at once. Multiplied together, they
        // would give 2.
        Assert.Equal(0.5f, house.defence.GetFullDefenseCoefficient());
        Advance(battle, 4);
        Assert.Equal(1, house.defence.GetFullDefenseCoefficient());
    }

    private static Battle Load(PointsMagnet magnet)
    {
        var match = new TestMatch { skills = [TestSkill.Card(new SkillPointsFilter { inRange = 10 }, 2.5f, magnet)] };
        match.ChangeBuildings(building => building.increaseTime = 0);
        return match.Add(-500, 0, 1, 20).Add(500, 0, 2, 20).Add(0, 400, 1, 20).Load();
    }
}
