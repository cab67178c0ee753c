namespace VL2.ServerApi;

public sealed class ChatMember() : ChatTO(Chat.Type.OnMember)
{
    public long ts;
    public string? room;
    public long senderId;
    public string? sender;
    public bool added;
    public byte whereIs;
    public byte state;
    public int count;
}
