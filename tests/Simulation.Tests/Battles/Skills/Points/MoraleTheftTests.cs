/*
 * Checks skills that give a player morale, either by stealing it from the owner of an enemy
 * building or by sacrificing a garrison. Load sets the morale of all players to 0 and stops
 * production, so the points of the thief show just what the skill has brought. A theft is followed
 * through its stages: nothing yet, taken from the victim, flying, and received.
 */
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Morale levels begin at 0, 100 and 250 points.</summary>
public class MoraleTheftTests
{
    /// <summary>A star is taken after a second and flies for two. If the building falls meanwhile, the thief gets the star at once.</summary>
    [Theory]
    [InlineData(250, false, 100, 100)]
    [InlineData(50, false, 0, 50)]
    [InlineData(250, true, 100, 100)]
    public void StolenMoraleReachesThiefAfterFlightOrCapture(float before, bool isCaught, float left, float stolen)
    {
        var (battle, thief, victim) = Load(new PointsMoraleThief());
        victim.morale.SetMoralePoints(before, GenericMoraleChangeSource.Generic);
        TestSkill.Cast(thief, Point(battle, 1).position);
        // The checks come at 0.9 seconds, just before the star is taken, and at 1.9, when the
        // victim has lost it but the thief doesn't have it yet.
        Advance(battle, 0.9f);
        Assert.Equal((before, 0), (victim.morale.moralePoints, thief.morale.moralePoints));
        Advance(battle, 1);
        Assert.Equal((left, 0), (victim.morale.moralePoints, thief.morale.moralePoints));
        // The buildings are at x = -500 and 500, so the star must be between them and not at
        // either end.
        Assert.InRange(battle.skills.FindEffects<PointsMoraleThief.Modificator>()[0].FindMovingPlace(0)!.Value.x, -499, 499);
        if (isCaught) Point(battle, 1).SetOwner(battle.players.neutral);
        else TestSkill.AssertRepeatable(battle, 50);
        // From 250 the victim falls to the start of the level below, 100, and loses 150, but the
        // thief gains only the 100 of one level. From 50 there is no level below, so all 50 points
        // go over.
        Assert.Equal((left, stolen), (victim.morale.moralePoints, thief.morale.moralePoints));
        Assert.Empty(battle.skills.FindEffects<PointsMoraleThief.Modificator>());
    }

    [Fact]
    public void WhereThereIsNoMoraleTheftCostsNothing()
    {
        var (battle, thief, _) = Load(new PointsMoraleThief());
        TestSkill.Cast(thief, Point(battle, 1).position);
        Assert.Equal(40, thief.energy.skillEnergy);
        battle.Run(1);
        // The energy rises by about 10 shortly after the cast, so the price is returned, and only
        // once.
        Assert.InRange(thief.energy.skillEnergy, 50, 51);
    }

    [Fact]
    public void FrozenMoraleCantBeStolen()
    {
        var (battle, thief, victim) = Load(new PointsMoraleThief());
        victim.morale.SetMoralePoints(250, GenericMoraleChangeSource.Generic);
        victim.morale.moraleStatus = MoraleStatus.Frozen;
        TestSkill.Cast(thief, Point(battle, 1).position);
        // An ordinary theft would be complete after 3 seconds.
        Advance(battle, 4);
        Assert.Equal((250, 0), (victim.morale.moralePoints, thief.morale.moralePoints));
    }

    [Fact]
    public void PointsVictimTurnsGarrisonIntoMorale()
    {
        var (battle, thief, _) = Load(new PointsVictim { moralePerUnit = 3 });
        TestSkill.Cast(thief, Point(battle, 0).position);
        battle.Run(1);
        // All 20 units are turned into 3 points each, which makes 60 and leaves the building
        // empty.
        Assert.Equal((0, 60), (Point(battle, 0).garrison.value, thief.morale.moralePoints));
    }

    private static (Battle, Player thief, Player victim) Load(SkillModificatorInfoBase effect)
    {
        // The range of 10 means that a cast has to aim at a building. The three are at least 500
        // apart, so it hits only one.
        var match = new TestMatch { skills = [TestSkill.Card(new SkillPointsFilter { inRange = 10 }, 5, effect)] };
        match.ChangeBuildings(building => building.increaseTime = 0);
        var battle = match.Add(-500, 0, 1, 20).Add(500, 0, 2, 20).Add(-500, 500, 1, 20).Load();
        foreach (var player in battle.players.players) player.morale.SetMoralePoints(0, GenericMoraleChangeSource.Generic);
        return (battle, battle.players.players[0], battle.players.players[1]);
    }
}
