/*
 * Checks skills that protect a building by turning back, speeding up or stopping units around it.
 * Load places two buildings with 40 units each 1000 apart, sends 20 from the second to the first
 * and casts the skill on the first for 16 seconds. The tests then follow the first unit of that
 * army, or count both garrisons at the end.
 */
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using static Simulation.Tests.Battles.Skills.TestSkill;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Tests skills that affect enemies near a building. An army of 20 is on its way there, 800 away.</summary>
public class GuardedBuildingTests
{
    /// <summary>
    /// The building is at x = -500, so the area begins at x = -100 for an army that comes from the
    /// right.
    /// </summary>
    private static readonly SkillUnitsFilter near = new() { inRange = 400, ownerFilter = PlayersModule.PlayersFilter.Enemies };

    [Theory]
    [InlineData(8)]
    [InlineData(0)]
    public void AmuletTurnsAttackersBackAndBlocksNewArmies(int limit)
    {
        var battle = Load(new PointsAmulet { maxReverseCount = limit, reverseDistance = 100, unitsSpeed = 2 });
        var (guarded, home) = (Point(battle, 0), Point(battle, 1));
        // The rest of the garrison tries to follow but is held back; otherwise the numbers at home
        // would be lower below.
        home.owner.MoveUnits([home], guarded, 1);
        Advance(battle, 20);
        // With a limit of 8, the other 12 units get through: 40 - 12 = 28 here and 20 + 8 = 28 at
        // home. A limit of 0 means no limit, so all 20 return.
        Assert.Equal(limit == 0 ? 40 : 28, guarded.garrison.value);
        Assert.Equal(limit == 0 ? 40 : 28, home.garrison.value);
    }

    [Fact]
    public void UnitsWalkFasterAroundABuilding()
    {
        var battle = Load(new PointsSpeedArea { speedCoefficient = 2, affectedUnitsFilter = near });
        var unit = First(battle);
        Assert.Equal(90, Walk(), 4f);
        // By now the unit has entered the area, where the coefficient of 2 doubles its 90 per
        // second.
        Advance(battle, 5);
        Assert.Equal(180, Walk(), 8f);

        float Walk()
        {
            var before = unit.values.currentDistance;
            Advance(battle, 1);
            return unit.values.currentDistance - before;
        }
    }

    [Fact]
    public void PointsStoneUnitsStopsEnemiesNearBuilding()
    {
        var battle = Load(new PointsStoneUnits { freezeDuration = 1, unitsFilter = near });
        var unit = First(battle);
        // One freeze lasts only a second, but it is renewed as long as the skill is active, so the
        // unit doesn't get past the edge.
        Advance(battle, 12);
        Assert.InRange(unit.position.x, -105, -95); // at the edge
        // After 18 seconds the skill of 16 seconds is over. The unit has had one or two seconds to
        // walk on, at 90 per second.
        Advance(battle, 6);
        Assert.InRange(unit.position.x, -300, -150);
    }

    /// <summary>
    /// Needs an army on its way, so it must be called before the units arrive.
    /// </summary>
    private static VL2.Gameplay.Modules.Units.Unit First(Battle battle)
    {
        foreach (var group in battle.units.groups) return Units(group)[0];
        throw new InvalidOperationException("Nobody is on the way");
    }

    private static Battle Load(SkillModificatorInfoBase effect)
    {
        var match = new TestMatch { skills = [Card(new SkillPointsFilter { inRange = 100, oneNearest = true }, 16, effect)] };
        // Growth would blur the exact garrison numbers that the amulet test compares after 20
        // seconds.
        match.ChangeBuildings(building => building.increaseTime = 0);
        var battle = match.Add(-500, 0, 1, 40).Add(500, 0, 2, 40).Load();
        Send(battle, 20, from: 1, to: 0);
        Cast(battle.players.players[0], Point(battle, 0).position);
        battle.Run(1);
        return battle;
    }
}
