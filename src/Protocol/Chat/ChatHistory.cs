namespace VL2.ServerApi;

/// <summary>The last lines of a conversation, the oldest first: as many as fit into a message.</summary>
public sealed class ChatHistory() : ChatTO(Chat.Type.OnHistory)
{
    public string? room;
    public ChatMsg[]? list;
}
