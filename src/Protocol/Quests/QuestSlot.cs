namespace VL2.ServerApi;

/// <summary>Slot kind of a quest.</summary>
public enum QuestSlot
{
    DAILY = 0,
    WEEKLY = 1,
    SEASON = 2,
    COMPLEX = 3,
}
