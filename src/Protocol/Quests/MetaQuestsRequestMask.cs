namespace VL2.ServerApi;

/// <summary>Which meta quests somebody asks for.</summary>
[Flags]
public enum MetaQuestsRequestMask
{
    Daily = 1,
    Weekly = 2,
    Achievements = 4,
    Full = -1,
}
