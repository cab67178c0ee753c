namespace VL2.ServerApi;

/// <summary>Base of notifications.</summary>
public abstract class NotifyTO(Chat.Type type) : ChatTO(type)
{
    public long id;
}

/// <summary>An announcement of the server's owner to everybody who is online.</summary>
public sealed class NotifySystemTO() : NotifyTO(Chat.Type.OnNotifyBase)
{
    /// <summary>The maximum length of the text in characters: people read it in passing.</summary>
    public const int LongestText = 300;

    public string? subjectRK;
    public string? bodyRK;

    /// <summary>The text in each available language; the keys are languages such as "en".</summary>
    public Dictionary<string, string>? texts;

    /// <summary>Seconds until the server closes for maintenance; 0 if it has closed. Null if it stays open.</summary>
    public long? closesIn;

    /// <summary>Seconds until the server opens again after the maintenance; 0 if that isn't known.</summary>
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

/// <summary>A notification that carries an action for the game. Games obey only the one that is named here, and ignore all others.</summary>
public sealed class NotifyConsoleActionTO() : NotifyTO(Chat.Type.OnNotifyConsoleAction)
{
    /// <summary>Fetches the player's profile, and shows the rewards that have arrived. Upper and lower case don't matter.</summary>
    public const string UpdateCargo = "ads updatecargo";

    public string? action;
}
