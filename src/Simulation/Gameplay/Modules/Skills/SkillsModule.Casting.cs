using KX;
using KX.Engine;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules;

/// <summary>Finds the skill that somebody wants to cast, and remembers who has cast what.</summary>
public sealed partial class SkillsModule
{
    private StatePool<UsedSkill> usedSkills => battle.currentState.usedSkills;

    /// <param name="ignoreOverrides">The player's own, even when another has its place.</param>
    public SkillItem? FindItemBySlotIndex(Player player, int slotIndex, bool ignoreOverrides = false)
    {
        foreach (var item in items)
        {
            ref var values = ref item.values;
            if (values.owner != player.index || values.slotIndex != slotIndex || values.isOverrideSkill) continue;
            return ignoreOverrides || values.overrideSkillIndex < 0 ? item : GetItem(values.overrideSkillIndex);
        }
        return null;
    }

    /// <summary>Casts a skill that the player needn't have.</summary>
    /// <returns>Whether anything has come of it.</returns>
    public bool StartSkillForPlayer(Player player, Vector2 position, SkillData skill, List<SkillElement>? activatedElements = null, bool checkCooldown = true)
    {
        Log.Info($"StartSkillForPlayer {player.index} at {position} skill {skill.name}");
        var item = FindItem(player, skill) ?? AddItem(player, skill, -1);
        return item.ActivateEnergySpendElements(position, activatedElements, checkCooldown);
    }

    /// <summary>Puts a skill of somebody else into a slot of this player, until <see cref="ClearSkillOverride"/>.</summary>
    public void SetSkillOverride(Player player, int slotIndex, SkillData skill)
    {
        if (FindItemBySlotIndex(player, slotIndex, ignoreOverrides: true) is not { } original) return;
        var item = FindOverride(original, skill);
        (item.values.cooldown, item.values.isFirstCooldown) = (0, false);
        original.values.overrideSkillIndex = item.index;
    }

    public void ClearSkillOverride(Player player, int slotIndex)
    {
        if (FindItemBySlotIndex(player, slotIndex, ignoreOverrides: true) is { } original) original.values.overrideSkillIndex = -1;
    }

    /// <summary>The last skill of an enemy that this player can take, or none.</summary>
    /// <param name="thief">The skill that steals. It doesn't take itself.</param>
    /// <param name="maxSlotIndex">-1 for any.</param>
    public SkillData? FindStealableSkillFor(Player player, SkillData thief, int maxSlotIndex)
    {
        for (var slot = lists.usedSkills.last; slot != 0; slot = usedSkills.Previous(slot))
        {
            var used = usedSkills[slot];
            var skill = catalog[used.skill].data;
            if (used.isActivatedByPlayer && used.owner != player.index && skill != thief && (maxSlotIndex < 0 || used.slotIndex <= maxSlotIndex)) return skill;
        }
        return null;
    }

    internal void OnSkillUsed(SkillElement element, bool isActivatedByPlayer)
    {
        var item = element.skillItem;
        usedSkills[usedSkills.Add(ref lists.usedSkills)] = new()
        {
            owner = item.values.owner,
            skill = item.values.skill,
            tick = (int)battle.tick,
            slotIndex = item.values.slotIndex,
            isActivatedByPlayer = isActivatedByPlayer,
        };
    }

    /// <summary>The forms of a talent cool down together.</summary>
    internal void RestartCooldown(SkillItem used)
    {
        used.RestartCooldown();
        if (used.values.slotIndex != TalentSlot) return;
        foreach (var item in items)
            if (item.owner == used.owner && item.values.slotIndex == TalentSlot) item.RestartCooldown();
    }

    private SkillItem? FindItem(Player player, SkillData skill)
    {
        foreach (var item in items)
            if (item.owner == player && item.skillData == skill) return item;
        return null;
    }

    /// <summary>The card with which anybody has brought the skill along.</summary>
    private SlotSkillInfo? FindCard(SkillData skill)
    {
        foreach (var item in items)
            if (item.skillData == skill && item.skillInfo is { } card) return card;
        return null;
    }

    private SkillItem FindOverride(SkillItem original, SkillData skill)
    {
        foreach (var item in items)
            if (item.values.isOverrideSkill && item.owner == original.owner && item.skillData == skill
                && item.values.slotIndex == original.values.slotIndex) return item;
        var added = AddItem(original.owner, skill, original.values.slotIndex, FindCard(skill));
        added.values.isOverrideSkill = true;
        return added;
    }

    public struct UsedSkill
    {
        public int owner;

        /// <summary>Its number in the <see cref="SkillCatalog"/>.</summary>
        public int skill;
        public int tick;
        public int slotIndex;

        /// <summary>Not by the map or by another skill.</summary>
        public bool isActivatedByPlayer;
    }
}
