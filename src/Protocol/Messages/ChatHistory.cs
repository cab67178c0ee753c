namespace VL2.ServerApi;

public sealed class ChatHistory() : ChatTO(Chat.Type.OnHistory)
{
    public ChatMsg[]? list;
}
