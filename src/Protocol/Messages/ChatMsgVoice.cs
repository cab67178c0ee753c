namespace VL2.ServerApi;

public sealed class ChatMsgVoice : ChatTO
{
    public string? room;
    public long senderId;
    public string? dataStr;
}
