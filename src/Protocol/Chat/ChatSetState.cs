namespace VL2.ServerApi;

public sealed class ChatSetState() : ChatTO(Chat.Type.SetState)
{
    public byte whereIs;
    public byte state;
}
