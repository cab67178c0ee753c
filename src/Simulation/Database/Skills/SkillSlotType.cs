namespace VL2.Database;

/// <summary>The four places for skills that a hero has. A card can fit several.</summary>
[Flags]
public enum SkillSlotType
{
    Any = -1,

    /// <summary>A card that nobody can take along.</summary>
    None = 0,
    Slot1 = 1,
    Slot2 = 2,
    Slot3 = 4,
    Slot4 = 8,
}

public static class SkillSlotTypeExt
{
    /// <summary>The number of a single slot from 0, and 0 for several.</summary>
    public static int GetIndex(this SkillSlotType slot) => slot switch
    {
        SkillSlotType.Slot2 => 1,
        SkillSlotType.Slot3 => 2,
        SkillSlotType.Slot4 => 3,
        _ => 0,
    };

    /// <summary>The cards that a slot takes. A talent can say so; without one they are those that were made for the slot.</summary>
    /// <param name="slot">The number of the slot, from 0.</param>
    public static SkillSlotType GetSlotType(this HeroTalentSkillHeader? talent, int slot)
        => talent?.slotRestrictions?.ElementAtOrDefault(slot).slot ?? (SkillSlotType)(1 << slot);
}
