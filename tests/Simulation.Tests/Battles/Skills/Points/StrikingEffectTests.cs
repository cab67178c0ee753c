/*
 * Checks effects that turn units into skill objects, create attackers out of nothing or kill a
 * garrison directly. Create places two hostile buildings 1000 apart with 30 and 20 units, and Load
 * or LoadFortress turns that into a battle. Each test casts the skill, lets the battle run and
 * compares garrisons and owners. Production is switched off, so the numbers follow from the units
 * sent and the damage alone.
 */
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Tests effects that hit buildings without soldiers. No units are produced.</summary>
public class StrikingEffectTests
{
    /// <summary>Ten units of the first player march against the second, who casts the skill on them halfway.</summary>
    [Theory]
    [InlineData("stones", 20, 15)]
    [InlineData("stones that turn round", 15, 20)]
    [InlineData("heads", 20, 30)]
    [InlineData("heads that go home", 10, 20)]
    [InlineData("heads without a home", 20, 10)]
    public void TransformedUnitsStrikeTargetBuilding(string skill, int first, int second)
    {
        // Sending ten units leaves 20 in building 0. Stones do 10 * 0.5 = 5 damage, so the
        // building they hit drops from 20 to 15. Heads count fully: they raise building 1 to 30,
        // or lower building 0 to 10 if they go home. The Neutral filter matches no building here,
        // so the units march on as soldiers and lower building 1 from 20 to 10.
        var battle = Load(new SkillUnitsFilter(), skill switch
        {
            "stones" => [new UnitsPetrify { damageToPoints = 0.5f }],
            "stones that turn round" => [new UnitsReverse(), new UnitsPetrify { damageToPoints = 0.5f }],
            "heads" => [new UnitsJumpingHeads()],
            "heads that go home" => [new UnitsJumpingHeads { attackBuildingFilter = PlayersModule.PlayersFilter.Me }],
            _ => [new UnitsJumpingHeads { attackBuildingFilter = PlayersModule.PlayersFilter.Neutral }],
        });
        var group = Send(battle, 10);
        Advance(battle, 4);
        // The position is read before the cast, because the units are gone from the group
        // afterwards.
        var before = Units(group)[0].position;
        TestSkill.Cast(battle.players.players[1], default);
        battle.Run(1);
        var things = battle.environment.skillObjects.GetSkillObjects().ToList();
        if (skill != "heads without a home")
        {
            // The left number is 0 both if the group has vanished and if it is still there without
            // units. Each of the ten units must have become one object.
            Assert.Equal((0, 10), (battle.units.groups.MoveNext() ? Units(group).Count : 0, things.Count));
            Assert.Equal(before.x, things[0].position.x, 10f);
        }
        // This also carries the battle on until the objects have struck, which the counts below
        // rely on.
        TestSkill.AssertRepeatable(battle, 210);
        Assert.Equal((first, second), (Point(battle, 0).garrison.value, Point(battle, 1).garrison.value));
        Assert.Equal([0, 1], battle.gameplay.points.Select(point => point.owner.index));
    }

    /// <summary>Units that reach the building as soldiers can also capture it.</summary>
    [Fact]
    public void JumpingHeadsThatAreSoldiersCanCapture()
    {
        // Building 0 still holds 20 units after ten have left. The ten heads do 10 * 3 = 30
        // damage, which is enough to capture it.
        var battle = Load(new SkillUnitsFilter(),
            new UnitsJumpingHeads { attackBuildingFilter = PlayersModule.PlayersFilter.Me, damageToPoints = 3, areSoldiers = true });
        Send(battle, 10);
        Advance(battle, 4);
        TestSkill.Cast(battle.players.players[1], default);
        Advance(battle, 7);
        Assert.Equal([1, 1], battle.gameplay.points.Select(point => point.owner.index));
    }

    /// <summary>Each ghost needs one second to appear, and two for its way.</summary>
    [Fact]
    public void GhostArmyArrivesOneByOneAndCapturesBuilding()
    {
        // A ghost appears every 2 / 25 = 0.08 seconds, so there is one after the first tick and
        // about 13 a second later. The way of 100 at a velocity of 50 takes two seconds.
        var battle = Load(new SkillPointsFilter { inRange = 10 }, new PointsGhostArmy
        {
            unitsCount = 25, allSpawnDuration = 2, minRadius = 100, radius = 100, moveVelocity = 50, cantBeDestroyedByPoint = true,
        });
        var target = Point(battle, 1);
        TestSkill.Cast(battle.players.players[0], target.position);
        battle.Run(1);
        Assert.Single(battle.environment.skillObjects.GetSkillObjects());
        Advance(battle, 1);
        Assert.InRange(battle.environment.skillObjects.GetSkillObjects().Count(), 12, 14);
        TestSkill.AssertRepeatable(battle, 130);
        // The 25 ghosts beat the 20 defenders, and the 5 that are left become the new garrison.
        Assert.Equal((0, 5), (target.owner.index, target.garrison.value));
    }

    /// <summary>Morale, a forge and the walls each double the defence.</summary>
    [Theory]
    [InlineData(ProtectionKinds.None, 2)]
    [InlineData(ProtectionKinds.Morale, 4)]
    [InlineData(ProtectionKinds.Smithies, 4)]
    [InlineData(ProtectionKinds.BuildingShield, 4)]
    [InlineData(ProtectionKinds.Morale | ProtectionKinds.Smithies | ProtectionKinds.BuildingShield, 16)]
    public void SabotageIgnoresChosenProtectionOfGarrison(ProtectionKinds ignored, int killed)
    {
        // All three protections together divide the 16 attackers by 2 * 2 * 2 = 8, so 2 units die.
        // Ignoring one of them leaves a divisor of 4 and 4 dead, and ignoring all three lets the
        // full 16 count.
        var battle = LoadFortress(new SkillPointsFilter { inRange = 10 }, new PointsSabotage { unitsCount = 16, ignored = ignored });
        // The walls and the forge come from LoadFortress, but morale has to be raised here, after
        // loading.
        battle.players.players[1].morale.SetMoralePoints(100, GenericMoraleChangeSource.Generic);
        TestSkill.Cast(battle.players.players[0], Point(battle, 1).position);
        battle.Run(1);
        Assert.Equal(20 - killed, Point(battle, 1).garrison.value, 0.01f);
    }

    [Theory]
    [InlineData(5, 17, 18)]
    [InlineData(1, 19, 20)]
    public void SabotageKillsAreSplitAmongBuildings(int count, float first, float second)
    {
        // Without a range, the filter matches both enemy buildings. Five kills are split into 3
        // and 2, and a single one goes to the first building. Since ignored keeps its default,
        // neither the walls nor the forge reduce the number.
        var battle = LoadFortress(new SkillPointsFilter { ownerFilter = PlayersModule.PlayersFilter.Enemies },
            new PointsSabotage { unitsCount = count });
        TestSkill.Cast(battle.players.players[0], default);
        battle.Run(1);
        Assert.Equal((first, second), (Point(battle, 1).garrison.value, Point(battle, 2).garrison.value));
    }

    [Fact]
    public void CaptureBySabotageHasItsOwnStatistic()
    {
        var battle = Load(new SkillPointsFilter { inRange = 10 }, new PointsSabotage { unitsCount = 100 });
        var caster = battle.players.players[0];
        TestSkill.Cast(caster, Point(battle, 1).position);
        battle.Run(1);
        PlayerStatistic.Key[] counts = [PlayerStatistic.Key.PointsCatchedAll, PlayerStatistic.Key.PointsCatchedBySaboutage,
            PlayerStatistic.Key.PointsCatched];
        // The capture counts in the total and under sabotage, but not as an ordinary one.
        Assert.Equal([1, 1, 0], counts.Select(key => caster.stats.Get(key)));
    }

    private static Battle Load(SkillFilterBase filter, params SkillModificatorInfoBase[] effects) => Create(filter, effects).Load();

    /// <summary>Loads a building with strong walls, and a forge.</summary>
    private static Battle LoadFortress(SkillFilterBase filter, PointsSabotage effect)
    {
        // The forge is building 2, and its 20 units also make it the second target when kills are
        // split.
        var match = Create(filter, effect);
        match.ChangeBuildings(building => building.shieldCoefficient = 2);
        return match.Add(500, 500, 2, 20, PointInfo.Type.Smithy).Load();
    }

    private static TestMatch Create(SkillFilterBase filter, params SkillModificatorInfoBase[] effects)
    {
        var match = new TestMatch { skills = [TestSkill.Card(filter, 5, effects)] };
        match.ChangeBuildings(building => building.increaseTime = 0);
        return match.Add(-500, 0, 1, 30).Add(500, 0, 2, 20);
    }
}
