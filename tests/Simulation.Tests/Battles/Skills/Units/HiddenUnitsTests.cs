/*
 * Checks the skills that hide units from towers and enemies: invisibility, smoke, blinded towers
 * and ambushes. The tests cast a skill on or near a marching army, advance the battle to moments
 * just before and after an expected change, and look at deaths, speed and visibility. An ambushing
 * unit stands still and is invisible until something wakes it, so its speed tells whether the
 * ambush goes on.
 */
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using static Simulation.Tests.Battles.Skills.TestMeeting;
using static Simulation.Tests.Battles.Skills.TestSkill;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

public class HiddenUnitsTests
{
    /// <summary>An army passes a tower with a range of 250 in 5.5 seconds.</summary>
    [Theory]
    [InlineData("nothing", true)]
    [InlineData("invisible units", false)]
    [InlineData("a blind tower", false)]
    [InlineData("smoke over the way", false)]
    [InlineData("smoke of the tower's owner", false)]
    [InlineData("smoke that has gone", true)]
    public void TowersDontShootAtWhatTheyCantSee(string story, bool shoots)
    {
        SkillModificatorInfoBase effect = story switch
        {
            "invisible units" => new UnitsInvisibility { invisibilityDuration = 9 },
            "a blind tower" => new PositionBlindTowers { blindBuildingFilter = new() { inRange = 250, typeFilter = PointInfo.Type.Tower } },
            "nothing" => new PositionPlaceholder(),
            _ => new PositionBlindTowers(),
        };
        // The blind tower effect chooses its towers with a filter of its own, so the range of 0
        // keeps the card from picking units. The other stories need the units within 500.
        var filter = new SkillUnitsFilter { inRange = story == "a blind tower" ? 0 : 500, ownerFilter = PlayersModule.PlayersFilter.Me };
        // Smoke of 2 seconds is gone 3 seconds after the start, while the army is still within the
        // tower's range. Smoke of 9 seconds outlasts the whole test.
        var battle = Create(setUp: match =>
            match.Add(0, 100, 2, 10, PointInfo.Type.Tower).skills = [Card(filter, story == "smoke that has gone" ? 2 : 9, effect)]);
        var group = Send(battle, 4);
        Advance(battle, 1);
        // Smoke blinds the tower even if the tower's own player has cast it.
        Cast(battle.players.players[story == "smoke of the tower's owner" ? 1 : 0], default);
        Advance(battle, 6.5f);
        Assert.Equal(shoots, CountDead(group) > 0);
    }

    /// <summary>The armies are 260 apart when one of them hides, and meet 3 seconds later.</summary>
    [Theory]
    [InlineData(PlayersModule.PlayersFilter.Enemies, 20, 2, 3.5f)]
    [InlineData(PlayersModule.PlayersFilter.Me, 5, 4.5f, 5.5f)]
    public void AmbushEndsWhenEnemiesComeNearOrTimeIsOver(PlayersModule.PlayersFilter detected, float duration, float asleep, float awake)
    {
        // Enemies come from 260 to the detector's 60 at a speed of 90, which takes (260 - 60) / 90
        // = 2.2 seconds, between the checks at 2 and 3.5. If the detector looks for the player's
        // own units, the enemies passing by don't matter, and the ambush lasts its full 5 seconds.
        var meeting = new TestMeeting(new UnitsDeposit { detectorDistance = 60, detectedOwner = detected, chanceToCloneUnit = 1 },
            duration: duration);
        var ambush = Units(Assert.Single(Groups(meeting.battle), group => group.owner == meeting.player));
        Assert.Equal(10, ambush.Count);
        Advance(meeting.battle, asleep);
        Assert.All(ambush, unit => Assert.Equal((0, true), (unit.pace.GetSpeed(), unit.visibility.invisible)));
        Advance(meeting.battle, awake - asleep);
        Assert.All(ambush, unit => Assert.Equal((90, false), (MathF.Round(unit.pace.GetSpeed()), unit.visibility.invisible)));
        Assert.Empty(meeting.battle.skills.FindEffects<UnitsDeposit.Modificator>());
    }

    /// <summary>This also applies in the first seconds, in which the units don't watch for enemies.</summary>
    [Theory]
    [InlineData("nobody", true)]
    [InlineData("an army", false)]
    [InlineData("a garrison", false)]
    public void AmbushEndsAtOnceWhenPlayerHasNoOtherUnits(string others, bool rises)
    {
        var filter = new SkillUnitsFilter { inRange = 100, ownerFilter = PlayersModule.PlayersFilter.Me };
        // The detector starts after 10 seconds and the card lasts 20, while the test ends about 2
        // seconds after the cast. If the unit rises, it is because its player has nothing else
        // left.
        var ambush = new UnitsDeposit { detectorDistance = 60, detectedOwner = PlayersModule.PlayersFilter.Enemies, timeoutTillEnableDetector = 10 };
        var battle = Create(setUp: match => match.skills = [Card(filter, 20, ambush)]);
        var group = Send(battle, 1);
        if (others == "an army") Send(battle, 5, from: 2);
        Advance(battle, 3);
        var unit = Units(group)[0];
        Cast(unit.owner, unit.position);
        Advance(battle, 1);
        Assert.Equal(0, unit.pace.GetSpeed());
        // Taking building 0 removes the player's home. Building 2 is taken too unless the story is
        // about a garrison, and in the army's story the five units sent from there are still on
        // their way.
        battle.Take(0, 1);
        if (others != "a garrison") battle.Take(2, 1);
        Advance(battle, 1);
        Assert.Equal(rises, unit.pace.GetSpeed() > 0);
    }
}
