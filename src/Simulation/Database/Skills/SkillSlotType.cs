namespace VL2.Database;

/// <summary>The four skill slots of a hero. A card can fit several.</summary>
[Flags]
public enum SkillSlotType
{
    Any = -1,

    /// <summary>A card with this value fits no slot.</summary>
    None = 0,
    Slot1 = 1,
    Slot2 = 2,
    Slot3 = 4,
    Slot4 = 8,
}

public static class SkillSlotTypeExt
{
    /// <summary>The index of a single slot; 0 for none or several.</summary>
    public static int GetIndex(this SkillSlotType slot) => slot switch
    {
        SkillSlotType.Slot2 => 1,
        SkillSlotType.Slot3 => 2,
        SkillSlotType.Slot4 => 3,
        _ => 0,
    };

    /// <summary>The cards that a slot accepts: those that the talent allows, or by default those that were made for the slot.</summary>
    /// <param name="slot">The index of the slot.</param>
    public static SkillSlotType GetSlotType(this HeroTalentSkillHeader? talent, int slot)
        => talent?.slotRestrictions?.ElementAtOrDefault(slot).slot ?? (SkillSlotType)(1 << slot);
}
