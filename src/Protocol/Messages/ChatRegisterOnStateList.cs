namespace VL2.ServerApi;

public sealed class ChatRegisterOnStateList : ChatTO
{
    public long[]? senderIds;
}
