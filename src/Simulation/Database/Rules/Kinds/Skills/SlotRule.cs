using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Changes something about the skills in some slots.</summary>
public abstract class SlotRule : CustomRule
{
    /// <summary>From 0; -1 for all.</summary>
    public int slotIndex;

    /// <summary>The kind of card that a slot takes decides, and not its place.</summary>
    public bool useSlotType;
    public SkillSlotType slotType;

    /// <param name="slot">-1 for a skill that lies in none.</param>
    protected bool IsFor(Player? player, int slot)
        => useSlotType && slot is >= 0 and < Gameplay.Modules.SkillsModule.TalentSlot
            ? (slotType & (player?.heroInfo?.talent).GetSlotType(slot)) != 0
            : slotIndex < 0 || slot < 0 || slot == slotIndex;
}
