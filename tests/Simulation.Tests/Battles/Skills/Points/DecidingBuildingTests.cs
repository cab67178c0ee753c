/*
 * Checks a building whose capture ends the match at once. Build creates a match of three players,
 * gives the third building an autostart skill with that effect and prepares a flame that only the
 * capture may set off. The tests then take the building, or let its owner give up, and look at the
 * winner, the armies and the flame.
 */
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using static VL2.Database.Map.AutoSkills.SkillSpline;

namespace Simulation.Tests.Battles.Skills.Points;

/// <summary>
/// Players are counted from 0 in Take and in the players list, but from 1 where a building is
/// added.
/// </summary>
public class DecidingBuildingTests
{
    /// <summary>
    /// Index of the deciding building, which depends on the order in which Build adds the
    /// buildings.
    /// </summary>
    private const int Castle = 2;

    /// <summary>It doesn't matter who has more units, nor who owned the building before.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 1)]
    [InlineData(2, 0)]
    public void CapturingDecidingBuildingWinsMatch(int owner, int taker)
    {
        var battle = Build(owner).Load();
        battle.Run(2);
        // The first player loses his only building, yet the match goes on. He can even win it by
        // taking the castle afterwards.
        battle.Take(0, player: 1);
        Assert.True(battle.gameMod.values.isActive);
        battle.Take(Castle, taker);
        battle.Run(TestBattle.TicksOfASecond);
        battle.AssertWinners(taker);
        Assert.Equal(4, battle.gameMod.values.resultsDelay);
    }

    [Fact]
    public void CaptureStopsArmiesAndStartsFinalAutoSkills()
    {
        var battle = Build(owner: 0).Load();
        battle.Run(2);
        var group = TestMarch.Send(battle, 40);
        battle.Run(30);
        Assert.False(group.closed);
        battle.Take(Castle, player: 0);
        // 20 ticks are about 0.65 seconds, more than the 0.3 before the flame is first emitted.
        battle.Run(20);
        // The marching group is gone, and no new one can set out, as there is no way left between
        // the buildings.
        Assert.Equal((true, false), (group.closed, battle.gameplay.points[0].garrison.HasWayTo(battle.gameplay.points[1])));
        Assert.True(battle.environment.autoSkills.IsWandering(SkillType.MovingFlame));
    }

    /// <summary>The buildings of a player who gives up become neutral.</summary>
    [Fact]
    public void NeutralDecidingBuildingDoesntEndMatch()
    {
        var match = Build(owner: 3);
        var battle = match.Load();
        battle.Run(2);
        // With three players, two remain after this, so the match can't end merely because
        // somebody has given up.
        battle.players.players[2].Surrender();
        battle.Run(2 * TestBattle.TicksOfASecond);
        Assert.Equal((battle.players.neutral, true), (battle.gameplay.points[Castle].owner, battle.gameMod.values.isActive));
    }

    /// <param name="owner">The owner of the deciding building, counted from 1; 0 for a neutral building.</param>
    private static TestMatch Build(int owner)
    {
        var match = new TestMatch { playersCount = 3 }.Add(-500, 0, 1, 60).Add(500, 0, 2, 20).Add(0, 300, owner, 20).Add(0, -300, 3, 20);
        var end = new PointsEndGameOnCatch { endGameTimeout = 4, autoSkillsToActivate = [SkillType.MovingFlame] };
        // The nearest building is more than 500 away from the castle, so a range of 100 covers the
        // castle alone.
        match.map.points.list[Castle].autostartSkillResource = Skill(new SkillPointsFilter { inRange = 100, oneNearest = true }, end);
        match.map.environment.skillPairs = [new()
        {
            skillType = SkillType.MovingFlame, skillDataResource = Skill(new SkillUnitsFilter { inRange = 60 }, new UnitsKill()),
        }];
        match.map.environment.autoSkills.skillSplines =
            [new()
            {
                // The spline is disabled at first. If the flame moves later, the capture must have
                // started it.
                isEnabled = false, skillType = SkillType.MovingFlame, points = [new(0, -300), new(0, 300)], emitPeriod = 0,
                firstEmissionCooldown = 0.3f,
            }];
        return match;
    }

    /// <summary>
    /// Takes only the skill data out of a card, because buildings and the environment need no slot.
    /// 600 seconds outlast every test here.
    /// </summary>
    private static SkillData Skill(SkillFilterBase filter, SkillModificatorInfoBase effect)
        => TestSkill.Card(filter, 600, effect).skillDescription!.skillResource!;
}
