namespace VL2.Database.Map.TutorialActions;

/// <summary>A place for a card, as maps name it.</summary>
[Flags]
public enum SkillSlotIndex
{
    Slot1 = 1,
    Slot2 = 2,
    Slot3 = 4,
    Slot4 = 8,
    Talent = 16,
}

public static class SkillSlotIndexExt
{
    /// <summary>The slot's place among those of a hero.</summary>
    public static int GetIndex(this SkillSlotIndex slot) => slot switch
    {
        SkillSlotIndex.Slot2 => 1,
        SkillSlotIndex.Slot3 => 2,
        SkillSlotIndex.Slot4 => 3,
        SkillSlotIndex.Talent => 4,
        _ => 0,
    };
}
