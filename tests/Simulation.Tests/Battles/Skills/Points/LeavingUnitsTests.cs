/*
 * Checks skills that wait on a building and change the units that leave it, or who may command
 * them. Load casts the skill on one of three buildings and runs the battle briefly, so the effect
 * is in place when a test gives its orders. Order sends a share of building 0 for the first
 * player, and the tests then inspect the resulting groups, their units, and the effects that
 * remain. Some effects apply to all groups and others are used up by one, so the number and order
 * of the orders matter.
 */
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using static Simulation.Tests.Battles.Skills.TestSkill;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Tests skills that change the units leaving a building. The first player has 40 units there.</summary>
public class LeavingUnitsTests
{
    [Fact]
    public void PointEffectsChangeUnitsOfAllLeavingGroups()
    {
        var battle = Load(new PointsChickenCoop { unitAttackCoefficient = 0.5f, unitSpeedCoefficient = 1.5f, unitScaleCoefficient = 0.7f },
            new PointsEnhanceWeapon { additionalWeapon = 2 });
        // Two separate armies, so that an effect used up by the first one would be missing on the
        // second.
        foreach (var share in new[] { 0.25f, 0.5f })
        {
            Order(battle, share);
            battle.Run(5);
        }
        foreach (var group in battle.units.groups)
        {
            ref var unit = ref Units(group)[0].values;
            Assert.Equal((0.5f, 1.5f, 0.7f, 2), (unit.attackCoefficient, unit.speedCoefficient, unit.scaleFactor, unit.actualAdditionalSmithyLevel));
        }
    }

    /// <summary>Armies that leave after such a column march as usual.</summary>
    [Fact]
    public void PointsCloseRowsAffectsOneGroupAndEnds()
    {
        var battle = Load(new PointsCloseRows { count = 20, rowDistance = 15, groupSpeedCoefficient = 1.5f, ignoredByTowers = true },
            new PointsEnhanceWeapon { additionalWeapon = 1 });
        // Both orders are given before a unit has left, so each asks for a quarter of 40. The
        // skill raises the first group from 10 to its count of 20, and the second keeps its 10.
        for (var i = 0; i < 2; i++) Order(battle, 0.25f);
        var usual = battle.parameters.units.rowsOffset;
        Assert.Equal([(20, 15, 1.5f), (10, usual, 1)],
            Groups(battle).Select(group => (group.values.needCount, group.values.rowsOffset, group.values.groupSpeedCoefficient)));
        Assert.Equal([true, false], Groups(battle).Select(group => group.HasFlag(UnitGroup.GroupFlags.IgnoredByTowers)));
        // A group is closed once no more units will join it. The skill has to last until then,
        // because it shapes the column while it is leaving.
        battle.RunUntil(() => Groups(battle)[0].closed);
        Assert.Equal(20, Groups(battle)[0].values.spawnedCount);
        // Nothing may be left, not even PointsEnhanceWeapon, which belongs to the same skill but
        // isn't limited to one group by itself.
        Assert.Empty(battle.skills.FindEffects<ModificatorBase>());
    }

    /// <summary>The skill is on two buildings. The first one is captured when its army has hardly left.</summary>
    [Fact]
    public void CaptureDuringDepartureEndsPointsCloseRows()
    {
        var battle = Load(new PointsCloseRows());
        // The second building gives no order at all. It must not keep the skill alive once the
        // first one is lost.
        battle.skills.FindEffects<PointsCloseRows.Modificator>()[0].AddToPoint(Point(battle, 2));
        Order(battle, 1);
        // Some units have left by now and others haven't, so the group will never reach its full
        // number.
        battle.Run(2);
        battle.Take(0, 1);
        battle.Run(2);
        Assert.Empty(battle.skills.FindEffects<ModificatorBase>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NextArmyFliesAndCantBeTargeted(bool inArcs)
    {
        var battle = Load(new PointsFlyingUnits
        {
            maxValue = 6, flyingInArc = inArcs, startFlyHeight = 0, minFlyHeight = 100, maxFlyHeight = 200, ignoredByTowers = true,
            ignoredBySkills = true,
        });
        Order(battle, 1);
        AssertRepeatable(battle, 120);
        var group = Groups(battle)[0];
        var unit = Units(group)[0];
        Assert.True(group.route.isFlying);
        // At this moment a unit on an arc can be anywhere from 60 to 200 high. Otherwise it flies
        // level at exactly 300, above the given maximum of 200.
        Assert.InRange(unit.height, inArcs ? 60 : 300, inArcs ? 200 : 300);
        // The route runs along y = 0, so the height alone accounts for the position of the unit,
        // apart from its place in the column.
        Assert.Equal(unit.height, unit.position.y, 50f);
        // The filter searches on behalf of the enemy and has no further limits, so only
        // ignoredBySkills can keep the units out of the result.
        Assert.Empty(new SkillUnitsFilter().GetObjects(new(battle.players.players[1], new(), default))!);
        Advance(battle, 12);
        // All 40 units were ordered to go, but the skill lets 6 fly, and 20 - 6 = 14.
        Assert.Equal(14, Point(battle, 1).garrison.value);
        Order(battle, 0.25f);
        // The first army has used up the skill, so the latest group walks.
        Assert.False(Groups(battle)[^1].route.isFlying);
    }

    [Fact]
    public void FlyingUnitsOnlyGoToAvailableTargetTypes()
    {
        var battle = Load(new PointsFlyingUnits { availableTargetTypes = PointInfo.Type.Tower });
        Order(battle, 1);
        // The target isn't a tower, so the order creates no group. It doesn't use up the skill
        // either, as the next order to a tower succeeds.
        Assert.Empty(Groups(battle));
        Order(battle, 1, to: 2);
        Assert.Single(Groups(battle));
    }

    /// <summary>The route is 800 long. The skill continues until the last unit has passed the gates, even though its time is over before.</summary>
    [Fact]
    public void PointsShortWayTeleportsUnitsBetweenGates()
    {
        // The gates are 100 from each end of the route of 800, so at 100 and 700. The skill lasts
        // only one second, less than the units need to pass.
        var battle = Load(duration: 1, new PointsShortWay { distance = 100, count = 6, openTeleportsSuddenly = true });
        var way = battle.skills.FindEffects<PointsShortWay.Modificator>()[0];
        Order(battle, 1);
        AssertRepeatable(battle, 34);
        var group = Groups(battle)[0];
        // The gates have no place yet, because no unit has reached the first one.
        Assert.Null(way.FindSpan());
        // A unit beyond 110 must have left the second gate, since it skips everything between 100
        // and 700.
        battle.RunUntil(() => Units(group)[0].values.currentDistance > 110);
        Assert.InRange(Units(group)[0].values.currentDistance, 700, 712);
        // Without a span the pattern doesn't match, and the 0 makes the assertion fail instead of
        // throwing an exception.
        Assert.Equal(600, way.FindSpan() is var (from, to) ? to.x - from.x : 0, 5f);
        battle.RunUntil(() => !battle.skills.FindEffects<ModificatorBase>().Any());
        // If the skill had ended with its time, the last units would still be between the gates
        // and have to walk.
        Assert.True(Units(group).TrueForAll(unit => unit.values.currentDistance >= 700));
    }

    /// <summary>The wind hits the army just as it reappears.</summary>
    [Fact]
    public void UnitsBlownBackBehindTheGateAreVisible()
    {
        var battle = Load(new PointsShortWay { distance = 100, count = 1, disappearDistance = 50 });
        Order(battle, 1);
        battle.Run(1);
        var unit = Units(Groups(battle)[0])[0];
        // The second gate is at 700, and units stay marked for another 50 behind it, so at 705 the
        // mark must still be there.
        battle.RunUntil(() => unit.values.currentDistance > 705);
        Assert.NotNull(unit.marks.Find<PointsShortWay>());
        // Instead of a real wind, the test moves the unit to a place between the gates that it
        // never walks through otherwise. It can't lose the mark by reaching 750 there, and it must
        // not be teleported again.
        unit.values.currentDistance = 400;
        battle.Run(2);
        Assert.Null(unit.marks.Find<PointsShortWay>());
        Assert.InRange(unit.values.currentDistance, 400, 410);
    }

    /// <summary>The building belongs to the second player, who can still send units, too.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AHypnotisedGarrisonObeysOnce(bool changesSides)
    {
        var battle = Load(target: 1, new PointsHypnosis { percent = 40, captureHypnotisedUnits = changesSides, unitsAreIllegible = true });
        var (caster, victim, source, goal) = (battle.players.players[0], battle.players.players[1], Point(battle, 1), Point(battle, 2));
        // Each order asks for a tenth of the 20 units, and together they form one group of 4.
        for (var i = 0; i < 2; i++) victim.MoveUnits([source], goal, 0.1f); // they leave together, as usual
        Assert.True(source.Obeys(caster));
        // 40% of the 20 units makes 8, so neither the 20 requested here nor the second order gets
        // more.
        caster.SendUnits(source, goal, 20); // whatever the sender requests, no more units leave than the skill allows
        caster.MoveUnits([source], goal, 1);
        Assert.False(source.Obeys(caster));
        Assert.Equal([(1, 4), (changesSides ? 0 : 1, 8)], Groups(battle).Select(group => (group.owner.index, group.values.needCount)));
        battle.RunUntil(() => Groups(battle).TrueForAll(group => group.closed));
        // 4 units left for the owner and 8 for the caster, 20 - 12 = 8.
        Assert.Equal(8, source.garrison.value);
        battle.RunUntil(() => Groups(battle).Count == 0);
        // The 8 units attack the target even if they still belong to its owner, so they are
        // subtracted in both cases. The tower may shoot up to 3 of them before they arrive.
        Assert.InRange(goal.garrison.value, 20 + 4 - 8, 20 + 4 - 5); // its tower shoots at enemies
    }

    /// <summary>Skills that the building's owner has prepared for the next army must not help the hypnotist.</summary>
    [Fact]
    public void AHypnotisedGarrisonLeavesWithoutTheSkillsOfItsOwner()
    {
        var battle = Load(target: 1, new PointsHypnosis { percent = 40 });
        var source = Point(battle, 1);
        // The card only serves to get a skill that holds both effects. It is given to the owner of
        // the building, not to the caster.
        var prepared = Card(new SkillPointsFilter(), 20, new PointsCloseRows(), new PointsFlyingUnits()).skillDescription!.skillResource!;
        battle.skills.AddCustomSkill(source.owner, prepared).ActivateAt(source, onlySpend: true);
        battle.Run(1);
        battle.players.players[0].MoveUnits([source], Point(battle, 2), 1);
        battle.Run(1);
        var group = Assert.Single(Groups(battle));
        Assert.Equal((8, false), (group.values.needCount, group.route.isFlying));
        // Both effects still wait for an order of the owner, so the army of the caster has neither
        // profited from them nor used them up.
        Assert.Equal(2, battle.skills.FindEffects<NextGroupModificatorBase>().Count(effect => effect.isWaitingForOrder));
    }

    [Fact]
    public void AnOrderThatCantBeCarriedOutDoesntUseUpTheHypnosis()
    {
        // The second effect keeps the units inside, so the order of the caster fails. They must
        // keep their one chance to command the building.
        var battle = Load(target: 1, new PointsHypnosis(), new PointsWarChains());
        battle.players.players[0].SendUnits(Point(battle, 1), Point(battle, 2), 8);
        Assert.Empty(Groups(battle));
        Assert.True(Point(battle, 1).Obeys(battle.players.players[0]));
    }

    private static Battle Load(params SkillModificatorInfoBase[] effects) => Load(0, 20, effects);

    /// <summary>
    /// Calls need the name of the first argument: a plain whole number would be taken as the target
    /// of the overload below, and not as a duration.
    /// </summary>
    private static Battle Load(float duration, SkillModificatorInfoBase effect) => Load(0, duration, effect);

    private static Battle Load(int target, params SkillModificatorInfoBase[] effects) => Load(target, 20, effects);

    /// <summary>Loads a match in which the skill is on one of three buildings, and no units are produced.</summary>
    private static Battle Load(int target, float duration, params SkillModificatorInfoBase[] effects)
    {
        var match = new TestMatch { skills = [Card(new SkillPointsFilter { inRange = 100, oneNearest = true }, duration, effects)] };
        match.ChangeBuildings(building => building.increaseTime = 0);
        var battle = match.Add(-500, 0, 1, 40).Add(500, 0, 2, 20).Add(0, 300, 2, 20, PointInfo.Type.Tower).Load();
        Cast(battle.players.players[0], Point(battle, target).position);
        // The tests look for effects and give orders at once, so the skill has to take effect
        // before the battle is returned.
        battle.Run(1);
        return battle;
    }

    private static void Order(Battle battle, float share, int to = 1)
        => battle.players.players[0].MoveUnits([Point(battle, 0)], Point(battle, to), share);
}
