namespace VL2.ServerApi;

/// <summary>Whoever runs the server says something to all who are there.</summary>
public sealed class NotifySystemTO() : NotifyTO(Chat.Type.OnNotifyBase)
{
    public string? subjectRK;
    public string? bodyRK;

    /// <summary>Their words, by languages such as "en".</summary>
    public Dictionary<string, string>? texts;

    /// <summary>Seconds until the server closes to be looked after, or 0 if it has. Null if it stays open.</summary>
    public long? closesIn;

    /// <summary>Seconds until it opens again; 0 if nobody knows.</summary>
    public long opensIn;
}
