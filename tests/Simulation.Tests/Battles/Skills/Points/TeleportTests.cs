/*
 * Checks a skill that replaces the next march between two buildings of its owner by a journey
 * underground. Send casts the skill on the starting building and then gives the order, and it
 * needs this sequence because the order is what triggers the teleport. The tests follow the
 * garrisons through the three phases, and interrupt, overlap or roll back the journey.
 * CountWalkers shows whether an order led to an ordinary march instead.
 */
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>The route is 800 long: units disappear for one second, dig for two and reappear for another.</summary>
public class TeleportTests
{
    [Fact]
    public void TeleportMovesHalfOfGarrisonToTarget()
    {
        // Of the 45 units, 22 leave and 23 stay, so the target ends with 10 + 22 = 32.
        var battle = Load(45);
        var (from, to) = (Point(battle, 0), Point(battle, 1));
        // The handler is attached before the order, so that a change of the army's size at any
        // moment of the journey fails the test.
        from.owner.army.onUnitsChanged += _ => Assert.Fail("Those underground are still the player's");
        Send(from, to);
        Advance(battle, 0.5f);
        // Half of the first second has passed, so about 11 of the 22 are gone.
        Assert.InRange(from.garrison.value, 33, 35);
        Advance(battle, 1.6f);
        Assert.Equal((23, 10), (from.garrison.value, to.garrison.value));
        // After 2.1 seconds the two trails have dug for about 1.1 of their 2 seconds, which puts
        // them near the middle of the route at x = 0.
        Assert.Equal([0, 0], battle.environment.skillObjects.GetSkillObjects().Select(trail => trail.position.x), (a, b) => float.Abs(a - b) < 50);
        Advance(battle, 1.5f);
        // The units have been reappearing for about 0.6 of a second, so some 13 of 22 have
        // arrived.
        Assert.InRange(to.garrison.value, 20, 23);
        Advance(battle, 0.6f);
        Assert.Equal((23, 32), (from.garrison.value, to.garrison.value));
        Assert.Empty(battle.environment.skillObjects.GetSkillObjects());
        Assert.Empty(battle.skills.FindEffects<PointsTeleport.Modificator>());
        Assert.Equal(0, CountWalkers(battle));
    }

    [Fact]
    public void TeleportWithoutDurationMovesUnitsAtOnce()
    {
        // An empty description has no durations, so a single tick is enough for the whole journey.
        var battle = Load(45, new());
        Send(Point(battle, 0), Point(battle, 1));
        battle.Run(1);
        Assert.Equal((23, 32), (Point(battle, 0).garrison.value, Point(battle, 1).garrison.value));
        Assert.Empty(battle.skills.FindEffects<PointsTeleport.Modificator>());
    }

    [Fact]
    public void TeleportAppliesToOneOrderToOwnBuildingOnly()
    {
        var battle = Load(45);
        var (from, own, foreign) = (Point(battle, 0), Point(battle, 1), Point(battle, 2));
        TestSkill.Cast(from.owner, from.position);
        // The order of the targets matters. The march to the enemy doesn't use up the skill, the
        // first order to the own building does and adds no walkers, and the second one is an
        // ordinary march again.
        foreach (var (target, walkers) in new[] { (foreign, 1), (own, 1), (own, 2) })
        {
            from.owner.MoveUnits([from], target, 0.1f);
            Assert.Equal(walkers, CountWalkers(battle));
        }
    }

    /// <summary>A player who captures a building gets the units that are still in it. Units don't reappear among enemies.</summary>
    [Theory]
    [InlineData(0, 0.5f, 16, 4)]
    [InlineData(1, 0.5f, 16, 0)]
    [InlineData(1, 2, 10, 0)]
    public void CaptureOfEitherBuildingInterruptsTeleport(int fallen, float after, int staying, int arriving)
    {
        // Ten of the 20 units are to travel, and 4 have left after half a second. If the start
        // falls, those 4 still arrive. If the target falls, those underground are lost: 4 of them
        // early on, all ten after two seconds.
        var battle = Load(20);
        Send(Point(battle, 0), Point(battle, 1));
        Advance(battle, after);
        battle.Take(fallen, 1);
        Advance(battle, 5);
        Assert.Equal((staying, 10 + arriving), (Point(battle, 0).garrison.value, Point(battle, 1).garrison.value));
        Assert.Empty(battle.skills.FindEffects<PointsTeleport.Modificator>());
    }

    [Fact]
    public void TeleportIsRepeatableAfterRollback()
    {
        var battle = Load(20);
        Send(Point(battle, 0), Point(battle, 1));
        Advance(battle, 0.4f);
        Send(Point(battle, 3), Point(battle, 1), slot: 1);
        TestSkill.AssertRepeatable(battle, 150);
        // Two journeys of ten units each are added to the 10 that were there.
        Assert.Equal(30, Point(battle, 1).garrison.value);
    }

    [Fact]
    public void TwoTeleportsToSameBuildingShareOneEffect()
    {
        var battle = Load(20);
        var to = Point(battle, 1);
        Send(Point(battle, 0), to);
        Advance(battle, 0.5f);
        Send(Point(battle, 3), to, slot: 1);
        // At 3.8 seconds neither journey is over, as they end at about 4 and 4.5, yet the target
        // carries one effect for both.
        Advance(battle, 3.3f);
        Assert.Single(to.modificators);
        Assert.Single(battle.skills.FindEffects<PointsTeleport.Modificator>());
        Advance(battle, 1.3f);
        Assert.Equal(30, to.garrison.value);
        Assert.Empty(battle.skills.FindEffects<PointsTeleport.Modificator>());
    }

    /// <summary>Loads two houses of the first player far from each other, one of the second player, and another house next to the first.</summary>
    private static Battle Load(int units, PointsTeleport? tunnel = null)
    {
        // There are two cards so that a second teleport can start from slot 1 while the first is
        // under way.
        var match = new TestMatch { skills = [CreateCard(tunnel), CreateCard(tunnel)] };
        match.ChangeBuildings(building => building.increaseTime = 0);
        return match.Add(-500, 0, 1, units).Add(500, 0, 1, 10).Add(500, 600, 2, 10).Add(-500, 20, 1, units).Load();
    }

    private static VL2.Database.SlotSkillInfo CreateCard(PointsTeleport? tunnel)
    {
        tunnel ??= new() { grabUnitsDuration = 1, fillUnitsDuration = 1, waveVelocity = 400, splinesCount = 2 };
        tunnel.targetFilter = new() { ownerFilter = PlayersModule.PlayersFilter.Me };
        // The range of 9 keeps a cast on building 0 from reaching building 3, which is only 20
        // away.
        return TestSkill.Card(new SkillPointsFilter { inRange = 9, ownerFilter = PlayersModule.PlayersFilter.Me }, 10, tunnel);
    }

    private static void Send(PointInfo from, PointInfo to, int slot = 0)
    {
        TestSkill.Cast(from.owner, from.position, slot);
        from.owner.MoveUnits([from], to, 1);
    }

    private static int CountWalkers(Battle battle)
    {
        var count = 0;
        foreach (var _ in battle.units.groups) count++;
        return count;
    }
}
