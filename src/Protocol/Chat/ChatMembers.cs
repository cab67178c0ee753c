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

public sealed class ChatMemberList() : ChatTO(Chat.Type.OnMemberList)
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

public sealed class ChatSetState() : ChatTO(Chat.Type.SetState)
{
    public byte whereIs;
    public byte state;
}

public sealed class ChatRegisterOnStateList() : ChatTO(Chat.Type.RegisterOnStateList)
{
    public long[]? senderIds;
}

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
