namespace VL2.ServerApi;

/// <summary>A message to or from the chat server. Its type is sent separately.</summary>
public abstract class ChatTO(Chat.Type type) : ModelTO
{
    private readonly Chat.Type type = type;

    public Chat.Type GetTypeTO() => type;
}
