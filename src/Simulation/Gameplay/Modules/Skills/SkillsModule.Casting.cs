using KX;
using KX.Engine;
using VL2.Database;
using VL2.Database.EnergySkills;

namespace VL2.Gameplay.Modules;

/// <summary>Finds the skill in a player's slot, and lets the match itself cast skills.</summary>
public sealed partial class SkillsModule
{
    /// <summary>The skill that is currently in a slot. It can be a stolen one, or a variant of the talent.</summary>
    public SkillItem? FindItemBySlotIndex(Player player, int slotIndex)
    {
        if (FindOriginalItem(player, slotIndex) is not { } item) return null;
        if (item.values.overrideSkillIndex >= 0) return GetItem(item.values.overrideSkillIndex);
        return slotIndex == TalentSlot ? FindVariant(player) ?? item : item;
    }

    /// <summary>The player's own skill in a slot, even if another one replaces it.</summary>
    public SkillItem? FindOriginalItem(Player player, int slotIndex)
    {
        foreach (var item in items)
            if (item.values is { isOverrideSkill: false } values && item.owner == player && values.slotIndex == slotIndex)
                return item;
        return null;
    }

    /// <summary>Casts a skill for a player, who doesn't need to have it in a slot.</summary>
    /// <returns>Whether the skill was cast.</returns>
    public bool StartSkillForPlayer(Player player, Vector2 position, SkillData skill, List<SkillElement>? activatedElements = null,
        bool checkCooldown = true)
    {
        Log.Debug($"StartSkillForPlayer {player.index} at {position} skill {skill.name}");
        var item = FindItem(player, skill) ?? AddCustomSkill(player, skill);
        if (!item.ActivateEnergySpendElements(position, activatedElements, checkCooldown)) return false;
        battle.environment.OnSkillActivated(player, position, skill);
        return true;
    }

    /// <summary>Adds a skill for a player. Usually it has no slot, and only the match itself casts it.</summary>
    /// <param name="card">The card of the skill, if it has one.</param>
    public SkillItem AddCustomSkill(Player player, SkillData skill, SlotSkillInfo? card = null, int slotIndex = -1)
        => AddItem(player, catalog.Add(skill, card), slotIndex);

    /// <summary>The skill, or for a talent all its variants, which share a cooldown.</summary>
    internal IEnumerable<SkillItem> GetVariants(SkillItem used)
    {
        if (used.values.slotIndex != TalentSlot) yield return used;
        else
            foreach (var item in items)
                if (item.owner == used.owner && item.values.slotIndex == TalentSlot) yield return item;
    }

    private SkillItem? FindItem(Player player, SkillData skill)
    {
        foreach (var item in items)
            if (item.owner == player && item.skillData == skill) return item;
        return null;
    }

    /// <summary>The active variant of the player's talent, or null. If several are possible, the last one counts.</summary>
    private SkillItem? FindVariant(Player player)
    {
        SkillItem? found = null;
        foreach (var variant in player.customRules.skills.GetTalentForms())
            if (variant.IsValid(player))
                foreach (var item in items)
                    if (item.owner == player && item.skillInfo == variant.skill) found = item;
        return found;
    }
}
