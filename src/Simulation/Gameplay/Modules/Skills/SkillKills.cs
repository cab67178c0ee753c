using VL2.Database.EnergySkills.Modificators;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gameplay.Modules;

/// <summary>Adds kills by skills to the statistics of their caster, in total and by slot.</summary>
internal static class SkillKills
{
    /// <param name="effect">The effect that has killed the units.</param>
    public static void Count(Player killer, SkillModificatorInfoBase? effect, Player victim, int count)
    {
        killer.AddKills(victim, count);
        ref var stats = ref killer.stats;
        stats.Add(Key.UnitsKilledByPlayerSkills, count);
        if (victim.info.isNeutral) stats.Add(Key.NeutralUnitsKilled, count);
        if (FindSlot(killer, effect) is >= 0 and <= SkillsModule.TalentSlot and var slot) stats.Add(Key.SkillSlot1AffectedUnits + (byte)slot, count);
    }

    /// <summary>The slot of the skill that the effect belongs to; -1 if the player has no such skill in a slot.</summary>
    private static int FindSlot(Player player, SkillModificatorInfoBase? effect)
    {
        foreach (var skill in player.battle.skills.items)
            if (skill.owner == player && skill.values.slotIndex >= 0)
                foreach (var element in skill.skillData.items)
                    if (Array.IndexOf(element.modificators, effect) >= 0) return skill.values.slotIndex;
        return -1;
    }
}
