namespace VL2.ServerApi;

public sealed class ChatHistory : ChatTO
{
    public ChatMsg[]? list;
}
