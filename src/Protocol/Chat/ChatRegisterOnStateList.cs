namespace VL2.ServerApi;

public sealed class ChatRegisterOnStateList() : ChatTO(Chat.Type.RegisterOnStateList)
{
    public long[]? senderIds;
}
