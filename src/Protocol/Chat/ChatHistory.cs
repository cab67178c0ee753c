namespace VL2.ServerApi;

public sealed class GetHistory() : ChatTO(Chat.Type.GetHistory)
{
    public string? room;
    public int historyCount;

    /// <summary>Asks only for lines before this number; 0 for the latest ones.</summary>
    public long before;
}

/// <summary>Some lines of a conversation, the oldest first: as many as fit into a message.</summary>
public sealed class ChatHistory() : ChatTO(Chat.Type.OnHistory)
{
    public string? room;
    public ChatMsg[]? list;
}
