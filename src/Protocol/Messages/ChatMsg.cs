namespace VL2.ServerApi;

public sealed class ChatMsg() : ChatTO(Chat.Type.OnMsg)
{
    public byte messageType;
    public long ts;
    public string? room;
    public long senderId;
    public string? sender;
    public string? msg;
}
