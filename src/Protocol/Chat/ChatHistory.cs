namespace VL2.ServerApi;

public sealed class GetHistory() : ChatTO(Chat.Type.GetHistory)
{
    public string? room;
    public int historyCount;

    /// <summary>Asks only for lines with a lower <see cref="ChatMsg.number"/>; 0 for the latest lines.</summary>
    public long before;
}

/// <summary>Lines of a conversation, the oldest first. There can be fewer than requested, because all of them must fit into one message.</summary>
public sealed class ChatHistory() : ChatTO(Chat.Type.OnHistory)
{
    public string? room;
    public ChatMsg[]? list;
}
