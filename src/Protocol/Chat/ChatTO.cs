namespace VL2.ServerApi;

/// <summary>A message of the chat server. Its type is sent beside it.</summary>
public abstract class ChatTO(Chat.Type type) : ModelTO
{
    private readonly Chat.Type type = type;

    public Chat.Type GetTypeTO() => type;
}
