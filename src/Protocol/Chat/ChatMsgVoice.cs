namespace VL2.ServerApi;

public sealed class ChatMsgVoice() : ChatTO(Chat.Type.OnVoiceChat)
{
    public string? room;
    public long senderId;
    public string? dataStr;
}
