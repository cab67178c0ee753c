/*
 * Checks skills that steal, remove, speed up or reset what other skills have done. Load puts the
 * tested effect into slot 0 of both players, a weakening of walls into slot 1 and illusionary
 * units into slot 2. A test looks up the item in a slot again after each step, because a theft
 * replaces the item in the thief's slot until the stolen skill is used or its time is up. The
 * building at index 0 belongs to the first player, the one at index 1 to the second.
 */
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using static Simulation.Tests.Battles.Skills.TestSkill;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Skills that affect other skills. Each hero has one of these, and one that weakens walls.</summary>
public class SkillAgainstSkillTests
{
    private const int Second = 31; // in ticks

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void StolenSkillCanBeCastOnceInTime(bool inTime)
    {
        var (battle, thief, victim) = Load(new PlayersStealSkill(), duration: 2);
        // Keep the thief's own item, since the lookup returns another one while a stolen skill
        // occupies the slot.
        var (own, wall) = (battle.skills.FindItemBySlotIndex(thief, 0)!, Point(battle, 1));
        Cast(thief, default);
        Assert.Equal((true, 50), (own.isPointless, thief.energy.skillEnergy)); // there is nothing to steal yet
        Cast(victim, wall.position, slot: 1);
        Cast(thief, default);
        battle.Run(2);
        var stolen = battle.skills.FindItemBySlotIndex(thief, 0)!;
        Assert.Equal(battle.skills.FindItemBySlotIndex(victim, 1)!.skillData, stolen.skillData);
        // The stolen skill is available for 2 seconds, or 62 ticks: 31 ticks are within that time,
        // 93 are not.
        battle.Run(inTime ? Second : 3 * Second);
        if (inTime) Cast(thief, wall.position);
        battle.Run(1);
        // The victim's cast contributes 0.5. If the thief casts the stolen skill too, the two
        // halves add up to 1.
        Assert.Equal(inTime ? 1 : 0.5f, wall.defence.values.suppressDefenseCoefficient);
        // The own skill returns to the slot in both cases, after the cast as well as after the
        // time limit.
        Assert.Equal(own, battle.skills.FindItemBySlotIndex(thief, 0));
        Assert.True(own.isPointless); // each cast can be stolen only once
    }

    /// <summary>The older stolen skill is a plague that the thief has already cast.</summary>
    [Fact]
    public void StolenSkillStaysWhileEarlierOneIsActive()
    {
        var (battle, thief, victim) = Load(new PlayersStealSkill(), duration: 20);
        var wall = Point(battle, 1);
        var older = Steal(slot: 1);
        Cast(thief, wall.position);
        var newer = Steal(slot: 2);
        // Spending the older skill again must not push the newer one out of the slot, nor bring
        // back the thief's own.
        older.ActivateAt(wall, onlySpend: true);
        Assert.Equal(newer, battle.skills.FindItemBySlotIndex(thief, 0));

        SkillItem Steal(int slot)
        {
            Cast(victim, wall.position, slot);
            // Ten seconds outlast the cooldown, so both players can cast again in the next round.
            // They are only half of the 20 seconds a theft lasts, so the older theft hasn't run
            // out when the newer one begins.
            battle.Run(10 * Second);
            Cast(thief, default);
            battle.Run(1);
            return battle.skills.FindItemBySlotIndex(thief, 0)!;
        }
    }

    [Fact]
    public void PlayersDespellRemovesAllSkillEffects()
    {
        var (battle, caster, other) = Load(new PlayersDespell(), duration: 1);
        var (home, wall) = (Point(battle, 0), Point(battle, 1));
        Cast(other, wall.position, slot: 1);
        Cast(other, wall.position, slot: 2);
        battle.Run(1);
        // Some of the illusions have to be on the road too, so that the effect is tested on
        // marching groups and not only on the building.
        wall.owner.MoveUnits([wall], home, 1);
        var group = Send(battle, 3);
        battle.Run(5);
        // Set by hand, these values show that the effect resets them whatever skill they came
        // from; 0 and 1 are the neutral values.
        var army = Units(group)[0];
        (army.values.freezeTimer, army.values.speedCoefficient) = (100, 3);
        Cast(caster, default);
        battle.Run(2);
        Assert.Equal(0, wall.defence.values.suppressDefenseCoefficient);
        Assert.Equal((0, 1), (army.values.freezeTimer, army.values.speedCoefficient));
        foreach (var left in battle.units.groups) Assert.False(left.isFake);
    }

    [Fact]
    public void PlayersCooldownChangeShortensCooldown()
    {
        var (battle, caster, _) = Load(new PlayersCooldownChange { cooldown = Times(0.5f) }, duration: 1);
        Cast(caster, default);
        battle.Run(1);
        // Half of 5 seconds is 2.5. The tolerance covers the tick that has passed, about 0.03
        // seconds.
        Assert.Equal(2.5f, battle.skills.FindItemBySlotIndex(caster, 0)!.cooldown, 0.05f);
    }

    [Fact]
    public void PlayersOwnerResetSkillStatClearsKills()
    {
        var (battle, caster, _) = Load(new PlayersOwnerResetSkillStat(), duration: 1);
        caster.values.kills = 30;
        Cast(caster, default);
        battle.Run(1);
        Assert.Equal(0, caster.values.kills);
    }

    private static (Battle, Player, Player) Load(SkillModificatorInfoBase effect, float duration)
    {
        var filter = new SkillPointsFilter { inRange = 100, oneNearest = true };
        // The effect comes first because Cast uses slot 0 by default. The other two last 100
        // seconds, longer than any test here runs.
        SlotSkillInfo[] cards =
        [
            Card(new SkillPlayersFilter { playerFilter = PlayersModule.PlayersFilter.Me }, duration, effect),
            Card(filter, 100, new PointsSuppressDefense { supressDefenseCoefficient = 0.5f }),
            Card(filter, 100, new PointsIllusionUnits()),
        ];
        // Distinct ids 1, 2 and 3 keep the three skills distinguishable.
        for (var i = 0; i < cards.Length; i++) cards[i].skillDescription!.skillResource!.clientId = i + 1;
        var match = new TestMatch { skills = cards };
        // Without growth, the garrisons change only through marches and skills.
        match.ChangeBuildings(building => building.increaseTime = 0);
        var battle = match.Add(-500, 0, 1, 20).Add(500, 0, 2, 20).Load();
        return (battle, battle.players.players[0], battle.players.players[1]);
    }
}
