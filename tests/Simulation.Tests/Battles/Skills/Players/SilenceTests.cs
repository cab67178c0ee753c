/*
 * Checks two effects that hamper an opponent: one lengthens the cooldowns of his slots, the other
 * keeps his energy from growing. Load gives both players the same cards, so a slot number means
 * the same skill for caster and other. Each test casts, runs the battle for at least one tick and
 * then compares cooldowns or energy.
 */
using VL2.Database;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Tests effects that prevent enemy heroes from casting. Each skill has a cooldown of 5 seconds.</summary>
public class SilenceTests
{
    private const int Second = 31; // in ticks

    /// <summary>The other player has just cast the second of two skills.</summary>
    [Theory]
    [InlineData(new int[0], 3, 8)]
    [InlineData(new[] { 0 }, 3, 5)]
    [InlineData(new[] { 1 }, 0, 8)]
    public void SilenceProlongsCooldownOfItsSlots(int[] slots, float first, float second)
    {
        // An empty slot list means both slots: 0 + 3 = 3 and 5 + 3 = 8 seconds. With slot 1 alone,
        // slot 0 stays at 0.
        var (caster, other) = Load(Card(new PlayersSilence { slotIndexes = slots }, 3), Card(new PlayersFreezeMana(), 1));
        var skills = caster.battle.skills;
        TestSkill.Cast(other, default, slot: 1);
        TestSkill.Cast(caster, default);
        caster.battle.Run(1);
        // One tick has passed, so 8 is really about 7.97, which the rounding hides.
        Assert.Equal((first, second),
            (MathF.Round(skills.FindItemBySlotIndex(other, 0)!.cooldown), MathF.Round(skills.FindItemBySlotIndex(other, 1)!.cooldown)));
        // The caster's own cooldown keeps its 5 seconds, because the filter selects enemies only.
        Assert.Equal(5, MathF.Round(skills.FindItemBySlotIndex(caster, 0)!.cooldown));
    }

    [Fact]
    public void ASilenceWithoutAnEndDoesNothingAndCostsNothing()
    {
        var card = Card(new PlayersSilence(), 1);
        card.skillDescription!.skillResource!.items[0].deactivateConditionsInfo = [];
        var (caster, other) = Load(card);
        TestSkill.Cast(caster, default);
        caster.battle.Run(1);
        Assert.Equal((50, 0), (MathF.Round(caster.energy.skillEnergy), caster.battle.skills.FindItemBySlotIndex(other, 0)!.cooldown));
    }

    [Fact]
    public void EnergyStaysFrozenUntilLastFreezeEnds()
    {
        var (caster, other) = Load(Card(new PlayersFreezeMana(), 2), Card(new PlayersFreezeMana(), 1));
        TestSkill.Cast(caster, default, slot: 0);
        TestSkill.Cast(caster, default, slot: 1);
        caster.battle.Run(1);
        var before = other.energy.skillEnergy;
        // 46 ticks are about 1.5 seconds: the freeze of 1 second is over, but the one of 2 seconds
        // still holds.
        caster.battle.Run(3 * Second / 2);
        other.energy.AddEnergy(10);
        Assert.Equal(before, other.energy.skillEnergy);
        // This makes 78 ticks since the casts, more than the 62 of the longer freeze.
        caster.battle.Run(Second);
        other.energy.AddEnergy(10);
        Assert.True(other.energy.skillEnergy >= before + 10);
    }

    private static SlotSkillInfo Card(SkillModificatorInfoBase effect, float duration)
        => TestSkill.Card(new SkillPlayersFilter { playerFilter = PlayersModule.PlayersFilter.Enemies }, duration, effect);

    private static (Player caster, Player other) Load(params SlotSkillInfo[] cards)
    {
        // Owners are counted from 1 here, but the players array from 0.
        var players = new TestMatch { skills = cards }.Add(-500, 0, 1, 10).Add(500, 0, 2, 10).Load().players.players;
        return (players[0], players[1]);
    }
}
