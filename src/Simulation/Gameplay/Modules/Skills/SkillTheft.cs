using VL2.Database.EnergySkills;

namespace VL2.Gameplay.Modules;

/// <summary>Lets players temporarily use skills that others have cast.</summary>
public sealed class SkillTheft(SkillsModule skills)
{
    /// <summary>
    /// Replaces the skill in a slot of the thief with the latest skill that another player has cast, until <see cref="ClearSkillOverride"/> is
    /// called. Casts that the thief has already stolen are skipped, and so are casts of the skill that the slot normally contains.
    /// </summary>
    /// <param name="maxSlotIndex">The highest slot from which a skill can be stolen; -1 for any.</param>
    /// <returns>False if there is no skill to steal.</returns>
    public bool StealSkill(Player thief, int slotIndex, int maxSlotIndex = -1)
    {
        if (FindStealable(thief, slotIndex, maxSlotIndex) is not (> 0 and var slot)) return false;
        ref var used = ref skills.battle.currentState.usedSkills[slot];
        used.thieves |= 1 << thief.index;
        Override(skills.FindOriginalItem(thief, slotIndex)!, skills.GetItem(used.item).values.skill);
        return true;
    }

    /// <summary>The skill that <see cref="StealSkill"/> would currently steal, or null.</summary>
    public SkillItem? FindStolenSkill(Player thief, int slotIndex, int maxSlotIndex = -1)
        => FindStealable(thief, slotIndex, maxSlotIndex) is > 0 and var slot
            ? skills.GetItem(skills.battle.currentState.usedSkills[slot].item) : null;

    public void ClearSkillOverride(Player player, int slotIndex)
    {
        if (skills.FindOriginalItem(player, slotIndex) is { } original) original.values.overrideSkillIndex = -1;
    }

    /// <returns>The index of the cast in the history, or 0.</returns>
    private int FindStealable(Player thief, int slotIndex, int maxSlotIndex)
    {
        if (skills.FindOriginalItem(thief, slotIndex) is not { } original) return 0;
        var usedSkills = skills.battle.currentState.usedSkills;
        for (var slot = skills.battle.currentState.lists.value.usedSkills.last; slot != 0; slot = usedSkills.Previous(slot))
        {
            ref var used = ref usedSkills[slot];
            var item = skills.GetItem(used.item);
            if (used.isActivatedByPlayer && item.owner != thief && item.skillData.clientId != original.skillData.clientId
                && (used.thieves & 1 << thief.index) == 0 && (maxSlotIndex < 0 || item.values.slotIndex <= maxSlotIndex)) return slot;
        }
        return 0;
    }

    private void Override(SkillItem original, int skill)
    {
        var item = FindOverride(original, skill) ?? skills.AddItem(original.owner, skill, original.values.slotIndex);
        item.values.isOverrideSkill = true;
        item.values.cooldown = 0;
        item.values.isFirstCooldown = false;
        original.values.overrideSkillIndex = item.index;
    }

    /// <summary>The skill that an earlier theft of the same skill has put into this slot, or null.</summary>
    private SkillItem? FindOverride(SkillItem original, int skill)
    {
        foreach (var item in skills.items)
            if (item.values is { isOverrideSkill: true } values && values.owner == original.values.owner && values.skill == skill
                && values.slotIndex == original.values.slotIndex) return item;
        return null;
    }
}
