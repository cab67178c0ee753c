/*
 * Checks a skill that swallows part of a garrison and later releases the survivors as a neutral
 * army. Load fixes the delays of the worm, so the tests can stop the battle in the middle of each
 * phase: waiting, eating, leaving and spitting out. The tests follow the garrison, the effect and
 * the released group, which FindArmy fetches.
 */
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Units;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>A worm appears under a house with 20 units, eats for two seconds and spits out the survivors a second and a half later.</summary>
public class WormTests
{
    [Fact]
    public void WormEatsHalfOfGarrisonAndSendsItToAnotherBuilding()
    {
        var battle = Load(new());
        var house = Point(battle, 1);
        TestSkill.Cast(battle.players.players[0], house.position);
        Advance(battle, 1.5f);
        Assert.True(house.shutdown.isDisabled);
        // The worm waits for one second and has then eaten for half a second, a quarter of its
        // time. About 2.5 of the 10 units are gone.
        Assert.InRange(house.garrison.value, 15, 18);
        Advance(battle, 2.2f);
        // Eating ends after 3 seconds and the house works again half a second later, so at 3.7
        // seconds it is free.
        Assert.Equal((false, 10), (house.shutdown.isDisabled, MathF.Round(house.garrison.value)));
        Assert.Empty(house.modificators);
        Advance(battle, 0.5f);
        Assert.NotNull(battle.skills.FindEffects<PointsWorm.Modificator>()[0].FindMovingPlace(0));
        TestSkill.AssertRepeatable(battle, 55);
        var group = FindArmy(battle);
        // The army belongs to the neutral player, but it marches to a building of the second one.
        Assert.Equal((true, 1), (group.owner.info.isNeutral, group.toPoint.owner.index));
        Assert.InRange(group.countWithoutDead, 10, 11);
        Assert.Empty(battle.skills.FindEffects<PointsWorm.Modificator>());
    }

    /// <summary>The worm pulls in six units, and four more are arriving.</summary>
    [Fact]
    public void TheWormEatsNearbyUnitsUntilItIsFull()
    {
        // Nobody dies inside, so the number that comes out equals the number eaten.
        var battle = Load(new() { maxEatUnitsCount = 10, unitsFilter = new() { inRange = 400 }, percentToKillInsidePoint = 0 });
        var house = Point(battle, 1);
        Send(battle, 6);
        Advance(battle, 7.5f);
        TestSkill.Cast(battle.players.players[0], house.position);
        Advance(battle, 2.3f);
        Assert.Equal(0, battle.units.groups.MoveNext() ? 1 : 0);
        house.Enter(battle.players.players[0], 4);
        // The worm takes these four as well, so the house loses nothing. With 6 + 4 = 10 it is
        // full, and the next attacker costs the house a unit.
        Assert.Equal(20, house.garrison.value);
        battle.Run(2);
        house.Enter(battle.players.players[0], 1);
        Assert.Equal(19, house.garrison.value);
        battle.RunUntil(() => battle.units.groups.MoveNext());
        Assert.Equal(10, FindArmy(battle).countWithoutDead);
    }

    /// <summary>The building is captured just after the worm has eaten.</summary>
    [Fact]
    public void EatenUnitsSurviveCaptureOfBuilding()
    {
        var battle = Load(new());
        TestSkill.Cast(battle.players.players[0], Point(battle, 1).position);
        // Eating has ended at 3 seconds, but the survivors are not out before 4.5.
        Advance(battle, 3.2f);
        battle.Take(1, 0);
        Assert.Single(battle.skills.FindEffects<PointsWorm.Modificator>());
    }

    private static UnitGroup FindArmy(Battle battle)
    {
        var groups = battle.units.groups;
        Assert.True(groups.MoveNext());
        return groups.Current;
    }

    private static Battle Load(PointsWorm worm)
    {
        (worm.beforeDownsizeDelay, worm.eatTime, worm.beforeUpsizeDelay, worm.unitAppearDelay) = (1, 2, 0.5f, 1);
        // The only enemy building on this map is the house itself, so the army heads for it.
        worm.targetPointsOwnerFilter = PlayersModule.PlayersFilter.Enemies;
        var match = new TestMatch { skills = [TestSkill.Card(new SkillPointsFilter { inRange = 10 }, 20, worm)] };
        match.ChangeBuildings(building => building.increaseTime = 0);
        return match.Add(-500, 0, 1, 30).Add(500, 0, 2, 20).Load();
    }
}
