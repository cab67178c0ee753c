namespace VL2.ServerApi;

/// <summary>Base of notifications.</summary>
public abstract class NotifyTO(Chat.Type type) : ChatTO(type)
{
    public long id;
}

/// <summary>Whoever runs the server says something to all who are there.</summary>
public sealed class NotifySystemTO() : NotifyTO(Chat.Type.OnNotifyBase)
{
    /// <summary>How many characters their words can have: people read them in passing.</summary>
    public const int LongestText = 300;

    public string? subjectRK;
    public string? bodyRK;

    /// <summary>Their words, by languages such as "en".</summary>
    public Dictionary<string, string>? texts;

    /// <summary>Seconds until the server closes to be looked after, or 0 if it has. Null if it stays open.</summary>
    public long? closesIn;

    /// <summary>Seconds until it opens again; 0 if nobody knows.</summary>
    public long opensIn;
}

public sealed class NotifyQuestTO() : NotifyTO(Chat.Type.OnQuest)
{
    public int questId;
    public QuestType questType;
    public int clientId;
    public int progress;
    public int progressMax;
}

/// <summary>Kind of quest in a quest notification.</summary>
public enum QuestType
{
    DAILY = 0,
    META = 1,
    ACTIVITY = 2,
}

public sealed class NotifyConsoleActionTO() : NotifyTO(Chat.Type.OnNotifyConsoleAction)
{
    public string? action;
}
