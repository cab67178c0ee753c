namespace VL2.ServerApi;

/// <summary>Kind of quest in a quest notification.</summary>
public enum QuestType
{
    DAILY = 0,
    META = 1,
    ACTIVITY = 2,
}
