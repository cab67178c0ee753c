namespace VL2.ServerApi;

/// <summary>Kind of a meta quest.</summary>
public enum MetaQuestType
{
    FULL = 0,
    DAILY = 1,
    WEEKLY = 2,
    ACHIEVEMENT = 3,
    NONE = 4,
}
