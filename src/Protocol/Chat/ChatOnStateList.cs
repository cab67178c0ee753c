namespace VL2.ServerApi;

public sealed class ChatOnStateList() : ChatTO(Chat.Type.OnStateList)
{
    public Item[]? list;

    public sealed class Item
    {
        public long ts;
        public string? room;
        public long senderId;
        public string? sender;
        public byte whereIs;
        public byte state;
    }
}
