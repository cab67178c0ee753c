using KX;
using KX.Engine;
using VL2.Database;
using VL2.Database.EnergySkills;

namespace VL2.Gameplay.Modules;

/// <summary>Finds the skill that somebody wants to cast, or casts one that nobody has to aim.</summary>
public sealed partial class SkillsModule
{
    /// <summary>The skill in a slot at the moment: it may be stolen, and a talent can have other forms.</summary>
    public SkillItem? FindItemBySlotIndex(Player player, int slotIndex)
    {
        if (FindOriginalItem(player, slotIndex) is not { } item) return null;
        if (item.values.overrideSkillIndex >= 0) return GetItem(item.values.overrideSkillIndex);
        return slotIndex == TalentSlot ? FindVariant(player) ?? item : item;
    }

    /// <summary>The player's own skill in a slot, even when another has its place.</summary>
    public SkillItem? FindOriginalItem(Player player, int slotIndex)
    {
        foreach (var item in items)
            if (item.values is { isOverrideSkill: false } values && item.owner == player && values.slotIndex == slotIndex)
                return item;
        return null;
    }

    /// <summary>Casts a skill that the player needn't have.</summary>
    /// <returns>Whether anything has come of it.</returns>
    public bool StartSkillForPlayer(Player player, Vector2 position, SkillData skill, List<SkillElement>? activatedElements = null,
        bool checkCooldown = true)
    {
        Log.Debug($"StartSkillForPlayer {player.index} at {position} skill {skill.name}");
        var item = FindItem(player, skill) ?? AddCustomSkill(player, skill);
        if (!item.ActivateEnergySpendElements(position, activatedElements, checkCooldown)) return false;
        battle.environment.OnSkillActivated(player, position, skill);
        return true;
    }

    /// <summary>Gives a player a skill that mostly lies in no slot: only the match itself casts it.</summary>
    /// <param name="card">What players know of it.</param>
    public SkillItem AddCustomSkill(Player player, SkillData skill, SlotSkillInfo? card = null, int slotIndex = -1)
        => AddItem(player, catalog.Add(skill, card), slotIndex);

    /// <summary>The skill itself and, of a talent, all its forms: they cool down together.</summary>
    internal IEnumerable<SkillItem> GetForms(SkillItem used)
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

    /// <summary>The form of the player's talent that counts at the moment, if it has any: of several that could be the last one is.</summary>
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
