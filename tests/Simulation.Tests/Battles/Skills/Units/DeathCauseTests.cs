/*
 * Checks building skills that react to deaths, kills or attackers, by comparing garrisons before
 * and after. Load creates the two houses and the tower as buildings 0, 1 and 2, and CastOnTower
 * puts the skill on the tower alone. Garrisons don't grow by themselves here, so differences come
 * from fights, marches and the skill. AssertRepeatable moves the battle on in some tests, so the
 * values after it belong to a later moment.
 */
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Armies march from the first house to the second, and pass a tower of the first player between them.</summary>
public class DeathCauseTests
{
    /// <summary>Units that die near the tower join its garrison, as long as there is space.</summary>
    [Theory]
    [InlineData(600, 100, 10)]
    [InlineData(600, 4, 4)]
    [InlineData(20, 100, 0)]
    public void PointsSoulsCollectorAddsNearbyDeadToGarrison(float radius, int room, int joining)
    {
        // The tower stands 100 beside the straight line between the houses. A radius of 600
        // reaches the dead, but 20 doesn't.
        var battle = Load(new PointsSoulsCollector { deathRadius = radius, maxUnits = room });
        var group = Send(battle, 10);
        Advance(battle, 4.4f);
        CastOnTower(battle);
        foreach (var unit in Units(group)) unit.Kill(PlayerStatistic.Key.UnitsDeadBySkills, default);
        Advance(battle, 0.9f);
        // The dead don't join at once, so the garrison is still 10 after 0.9 seconds.
        Assert.Equal(10, Point(battle, 2).garrison.value);
        TestSkill.AssertRepeatable(battle, 60);
        Assert.Equal(10 + joining, Point(battle, 2).garrison.value);
        // With room for 4 the effect ends as soon as it is full. With room for 100 it is still
        // there, as the card lasts 12 seconds.
        Assert.Equal(room <= 10, battle.skills.FindEffects<PointsSoulsCollector.Modificator>().Count == 0);
    }

    [Fact]
    public void PointsSoulsCollectorAddsDeadOfBothSides()
    {
        var battle = Load(new PointsSoulsCollector());
        CastOnTower(battle);
        Point(battle, 2).Enter(battle.players.players[1], 4);
        // Four attackers kill four of the ten defenders and die themselves. These 4 + 4 dead join
        // later, which makes 6 + 8 = 14.
        Assert.Equal(6, Point(battle, 2).garrison.value);
        Advance(battle, 1.2f);
        Assert.Equal(6 + 8, Point(battle, 2).garrison.value);
    }

    [Fact]
    public void PointsReaverIncreasesRangeAndAddsKillsToGarrison()
    {
        var battle = Load(new PointsReaver { rangeCoefficient = 1.5f });
        var tower = Point(battle, 2);
        // The tower goes to the second player so that it shoots at the army of the first. Garrison
        // and kill count are set afterwards, to start from known values.
        battle.Take(2, 1);
        (tower.garrison.value, tower.towerModule.values.killCount) = (10, 0);
        Assert.Equal(250, tower.towerModule.range.radius.x);
        TestSkill.Cast(tower.owner, tower.position);
        battle.Run(1);
        Assert.Equal(375, tower.towerModule.range.radius.x);
        Send(battle, 10);
        Advance(battle, 9);
        Assert.InRange(tower.towerModule.values.killCount, 2, 10);
        Assert.Equal(10 + tower.towerModule.values.killCount, tower.garrison.value);
        // 14 seconds after the cast the 12 seconds of the card are over, and the range returns
        // from 250 * 1.5 = 375 to 250.
        Advance(battle, 5);
        Assert.Equal(250, tower.towerModule.range.radius.x);
    }

    /// <summary>The command connects the tower to the attackers' house. Five of the attackers disappear, the others enter the tower.</summary>
    [Fact]
    public void PointsSpiritedAwayRedirectsAttackersToAnotherBuilding()
    {
        var battle = Load(new PointsSpiritedAway { unitsCount = 5 });
        var (home, tower) = (Point(battle, 1), Point(battle, 2));
        CastOnTower(battle);
        tower.owner.MoveUnits([tower], home, 1);
        battle.Run(1);
        // While the effect is on the tower, the command sends no units and only links the two
        // buildings.
        Assert.Equal(10, tower.garrison.value);
        Assert.NotNull(battle.skills.FindEffects<PointsSpiritedAway.Modificator>()[0].FindSpan());
        tower.Enter(home.owner, 7);
        // Of 7 attackers 5 disappear, and the other 2 reduce the garrison from 10 to 8. The house
        // loses nothing yet. The five strike it later as enemies: 40 - 5 = 35.
        Assert.Equal((8, 40), (tower.garrison.value, home.garrison.value));
        TestSkill.AssertRepeatable(battle, 80);
        Assert.Equal((8, 35), (tower.garrison.value, home.garrison.value));
        Assert.Empty(tower.modificators);
        // With the effect gone, the same command sends a real group again.
        tower.owner.MoveUnits([tower], home, 1);
        battle.Run(1);
        Assert.Equal(1, battle.units.groups.MoveNext() ? 1 : 0);
    }

    private static void CastOnTower(Battle battle)
    {
        TestSkill.Cast(battle.players.players[0], Point(battle, 2).position);
        // One tick lets the effect take hold before the test goes on.
        battle.Run(1);
    }

    private static Battle Load(SkillModificatorInfoBase effect)
    {
        var card = TestSkill.Card(new SkillPointsFilter { inRange = 10 }, 12, effect);
        // This effect works in two stages, so the plain timeout of the card is replaced by a
        // condition with a time for each.
        if (effect is PointsSpiritedAway)
            card.skillDescription!.skillResource!.items[0].deactivateConditionsInfo =
                [new SkillModificatorConditionalTwoStage { timeFirstStage = 1, timeSecondStage = 12 }];
        var match = new TestMatch { skills = [card] };
        match.ChangeBuildings(building => building.increaseTime = 0);
        return match.Add(-500, 0, 1, 40).Add(500, 0, 2, 40).Add(0, 100, 1, 10, PointInfo.Type.Tower).Load();
    }
}
