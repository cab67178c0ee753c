namespace VL2.ServerApi;

public sealed class ChatMember : ChatTO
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
