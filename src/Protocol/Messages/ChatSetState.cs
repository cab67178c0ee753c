namespace VL2.ServerApi;

public sealed class ChatSetState : ChatTO
{
    public byte whereIs;
    public byte state;
}
